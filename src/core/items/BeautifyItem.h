#pragma once

#include <boost/describe.hpp>
#include <string>

#include "core/Engine.h"
#include "engine/draw/Picture.h"

namespace game {

/// So many of an inventory item that the park costs or gives.
struct BeautifyItem {
    std::string ItemIdentifier;  // "Coin", "Diamond", "Energy", "BeautifyXp" or a building material
    std::int32_t ItemAmount = 0;
    Sprite ItemIcon;  // where it differs from the item's own
    BOOST_DESCRIBE_CLASS(BeautifyItem, (), (ItemIdentifier, ItemAmount, ItemIcon), (), ())
};

}  // namespace game
