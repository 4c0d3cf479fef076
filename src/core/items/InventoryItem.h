#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>

#include "core/Engine.h"

namespace game {

/// Something that the player owns, as saves hold it. Most items are only a line in content/items.json. One
/// with more to remember than an amount has a class of its own, derived from this or from the stack below,
/// with its REGISTER line, and lives with the subsystem that it belongs to.
struct InventoryItem {
    std::string Identifier;

    explicit InventoryItem(std::string identifier = "") : Identifier(std::move(identifier)) {}
    virtual ~InventoryItem() = default;

    BOOST_DESCRIBE_CLASS(InventoryItem, (), (Identifier), (), ())
};

/// An item of which the player has so many: coins, rewards waiting for their place on the board.
struct InventoryItemStackable : InventoryItem {
    std::int32_t Amount = 0;

    explicit InventoryItemStackable(std::string identifier = "", std::int32_t amount = 0)
        : InventoryItem(std::move(identifier)), Amount(amount) {}

    BOOST_DESCRIBE_CLASS(InventoryItemStackable, (InventoryItem), (Amount), (), ())
};

}  // namespace game
