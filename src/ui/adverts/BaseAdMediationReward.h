#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "core/items/IAdMediationReward.h"

namespace game {

/// An advert that gives some of an item of the inventory.
struct BaseAdMediationReward : IAdMediationReward {
    BaseAdMediationReward(std::string identifier, std::int32_t amount)
        : InventoryItemIdentifier(std::move(identifier)), InventoryItemAmount(amount) {}

    std::string InventoryItemIdentifier;
    std::int32_t InventoryItemAmount;
};

}  // namespace game
