#pragma once

#include "core/items/InventoryItem.h"

namespace game {

/// A stack of what an event or a single feature counts in.
struct EventInventoryItemStackable : InventoryItemStackable {
    using InventoryItemStackable::InventoryItemStackable;

    BOOST_DESCRIBE_CLASS(EventInventoryItemStackable, (InventoryItemStackable), (), (), ())
};

}  // namespace game
