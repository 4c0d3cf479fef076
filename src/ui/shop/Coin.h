#pragma once

#include "core/inventory/InventoryItem.h"

namespace game {

/// What the park is built with.
struct Coin : InventoryItemStackable {
    explicit Coin(std::int32_t amount = 0) : InventoryItemStackable("Coin", amount) {}

    BOOST_DESCRIBE_CLASS(Coin, (InventoryItemStackable), (), (), ())
};

}  // namespace game
