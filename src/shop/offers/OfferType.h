#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

enum class OfferType : std::int32_t {
    None = -1,
    Default = 0,
    ItemCollection = 1,
    Scaling = 2,
    FlashSale = 3,
    Chain = 4,
};
BOOST_DESCRIBE_ENUM(OfferType, None, Default, ItemCollection, Scaling, FlashSale, Chain)

}  // namespace game
