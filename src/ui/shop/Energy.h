#pragma once

#include "core/inventory/InventoryItem.h"

namespace game {

/// What the board's sources use up; it comes back with time.
struct Energy : InventoryItemStackable {
    explicit Energy(std::int32_t amount = 0) : InventoryItemStackable("Energy", amount) {}

    BOOST_DESCRIBE_CLASS(Energy, (InventoryItemStackable), (), (), ())
};

}  // namespace game
