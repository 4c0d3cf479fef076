#pragma once

#include "core/items/IBasicItem.h"
#include "core/items/InventoryItem.h"

namespace game {

/// What the board's sources use up; it comes back with time.
struct Energy : InventoryItemStackable, IBasicItem {
    explicit Energy(std::int32_t amount = 0) : InventoryItemStackable("Energy", amount) {}

    ItemType Type() const override { return ItemType::Energy; }

    BOOST_DESCRIBE_CLASS(Energy, (InventoryItemStackable), (), (), ())
};

}  // namespace game
