#pragma once

#include <boost/describe/class.hpp>

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "engine/paint/Picture.h"

namespace game {

/// So many of an item, to be paid or gained.
struct Price {
    ItemId ItemIdentifier;
    std::int32_t ItemAmount = 0;
    OrNone<Sprite> ItemIcon;  // where it differs from the item's own
    bool IsGain = false;

    BOOST_DESCRIBE_CLASS(Price, (), (ItemIdentifier, ItemAmount, ItemIcon, IsGain), (), ())
};

}  // namespace game
