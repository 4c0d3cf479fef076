#pragma once

#include "core/items/InventoryItem.h"

namespace game {

/// Film tickets. Each takes the place of watching one advert.
struct AdCoinInventoryItem : InventoryItemStackable {
    using InventoryItemStackable::InventoryItemStackable;

    BOOST_DESCRIBE_CLASS(AdCoinInventoryItem, (InventoryItemStackable), (), (), ())
};

}  // namespace game
