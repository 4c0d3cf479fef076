#pragma once

#include "core/items/CountedItem.h"

namespace game {

/// The pictures of items, wherever one is shown beside its amount. A whole line of the board looks like the
/// first of it.
struct Icons {
    static Sprite GetSpriteForItem(ItemType type);
    /// The icon that an author chose there, or else the item's own.
    static Sprite GetSpriteForItem(const ItemId& item, const Sprite& chosen = {});
    static Sprite GetSpriteForItem(const CountedItem& item);
};

}  // namespace game
