#pragma once

#include <string>

#include "core/Engine.h"
#include "core/items/BeautifyItem.h"
#include "core/items/ItemType.h"
#include "engine/draw/Picture.h"

namespace game {

/// The pictures of items, wherever one is shown beside its amount. The currencies have their own; an item of
/// the board looks like the first of its line.
struct Icons {
    static Sprite GetSpriteForItem(ItemType type);
    /// By its identifier in the inventory: "Coin", "Endless_Energy".
    static Sprite GetSpriteForItem(const std::string& identifier);
    /// The icon that its author chose, or else the item's own.
    static Sprite GetSpriteForItem(const BeautifyItem& item);
};

}  // namespace game
