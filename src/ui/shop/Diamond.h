#pragma once

#include "core/inventory/InventoryItem.h"

namespace game {

/// The precious currency, which also money buys.
struct Diamond : InventoryItemStackable {
    explicit Diamond(std::int32_t amount = 0) : InventoryItemStackable("Diamond", amount) {}

    BOOST_DESCRIBE_CLASS(Diamond, (InventoryItemStackable), (), (), ())
};

}  // namespace game
