#pragma once

#include <utility>

#include "core/items/IAdMediationReward.h"
#include "core/items/ItemId.h"

namespace game {

/// An advert that gives some of an item of the inventory.
struct BaseAdMediationReward : IAdMediationReward {
    BaseAdMediationReward(ItemId identifier, std::int32_t amount)
        : InventoryItemIdentifier(std::move(identifier)), InventoryItemAmount(amount) {}

    ItemId InventoryItemIdentifier;
    std::int32_t InventoryItemAmount;
};

}  // namespace game
