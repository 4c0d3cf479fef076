#pragma once

#include <boost/describe/class.hpp>

#include "core/items/ItemId.h"

namespace game {

/// A level of the park, and what it takes to reach the next.
struct BeautifyLevelData {
    ItemId NeededItemIdentifier;
    std::int32_t NeededItemAmount = 0;
    BOOST_DESCRIBE_CLASS(BeautifyLevelData, (), (NeededItemIdentifier, NeededItemAmount), (), ())
};

}  // namespace game
