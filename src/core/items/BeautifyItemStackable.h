#pragma once

#include "core/items/InventoryItem.h"

namespace game {

/// A stack of what the park uses: building material, experience, and whatever has no class of its own.
struct BeautifyItemStackable : InventoryItemStackable {
    using InventoryItemStackable::InventoryItemStackable;

    BOOST_DESCRIBE_CLASS(BeautifyItemStackable, (InventoryItemStackable), (), (), ())
};

}  // namespace game
