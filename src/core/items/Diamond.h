#pragma once

#include "core/items/IBasicItem.h"
#include "core/items/InventoryItem.h"

namespace game {

/// The precious currency, which also money buys.
struct Diamond : InventoryItemStackable, IBasicItem {
    explicit Diamond(std::int32_t amount = 0) : InventoryItemStackable("Diamond", amount) {}

    ItemType Type() const override { return ItemType::Diamond; }

    BOOST_DESCRIBE_CLASS(Diamond, (InventoryItemStackable), (), (), ())
};

}  // namespace game
