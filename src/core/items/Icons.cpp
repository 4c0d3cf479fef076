#include "core/items/Icons.h"

#include <boost/algorithm/string/case_conv.hpp>

#include "core/items/ItemCatalogue.h"
#include "core/services/GetService.h"
#include "core/util/SpriteService.h"

namespace game {

Sprite Icons::GetSpriteForItem(ItemType type) { return GetSpriteForItem(ItemId(type)); }

Sprite Icons::GetSpriteForItem(const ItemId& item, const Sprite& chosen) {
    if (chosen) return chosen;
    if (Sprite icon = ItemCatalogue::Icon(item)) return icon;
    auto& sprites = GetService<SpriteService>();
    if (Sprite ofInterface = sprites.GetSprite(SpriteAtlasName::UI, item)) return ofInterface;
    return sprites.GetSprite(SpriteAtlasName::MergeObjects, boost::to_lower_copy<std::string>(item) + "_1");
}

Sprite Icons::GetSpriteForItem(const CountedItem& item) {
    return GetSpriteForItem(item.ItemIdentifier, item.ItemIcon);
}

}  // namespace game
