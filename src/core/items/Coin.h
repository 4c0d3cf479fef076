#pragma once

#include "core/items/IBasicItem.h"
#include "core/items/InventoryItem.h"

namespace game {

/// What the park is built with.
struct Coin : InventoryItemStackable, IBasicItem {
    explicit Coin(std::int32_t amount = 0) : InventoryItemStackable("Coin", amount) {}

    ItemType Type() const override { return ItemType::Coin; }

    BOOST_DESCRIBE_CLASS(Coin, (InventoryItemStackable), (), (), ())
};

}  // namespace game
