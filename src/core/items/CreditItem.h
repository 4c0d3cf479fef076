#pragma once

#include <cstdint>

#include "core/items/InventoryItem.h"
#include "core/items/ItemId.h"
#include "engine/base/Shared.h"

namespace game {

/// Gives the player so many of an item, whether they have had any before or not: `CreditItem("Diamond", 5);`.
void CreditItem(const ItemId& identifier, std::int32_t amount);
/// The same for an item that is there already: a stack joins the player's, a single one is added.
void CreditItem(const Shared<InventoryItem>& item);

/// The same for what events and single features count in, such as the coins of a festival.
void CreditEventItem(const ItemId& identifier, std::int32_t amount);

/// Leaves the player with none.
void TakeAll(const ItemId& identifier);
/// For the content check: throws when it is something that players have from elsewhere, too.
void CheckMayTakeAll(const ItemId& identifier);

}  // namespace game
