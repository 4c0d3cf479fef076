#include "core/items/Icons.h"

#include <boost/algorithm/string/case_conv.hpp>

#include "core/services/GetService.h"
#include "core/util/SpriteService.h"
#include "engine/describe/NameOf.h"

namespace game {

Sprite Icons::GetSpriteForItem(ItemType type) { return GetSpriteForItem(NameOf(type)); }

Sprite Icons::GetSpriteForItem(const std::string& identifier) {
    auto& sprites = GetService<SpriteService>();
    for (auto* ofInterface : {"Coin", "Energy", "Diamond", "Endless_Energy"}) {
        if (identifier == ofInterface) return sprites.GetSprite(SpriteAtlasName::UI, identifier);
    }
    return sprites.GetSprite(SpriteAtlasName::MergeObjects, boost::to_lower_copy(identifier) + "_1");
}

Sprite Icons::GetSpriteForItem(const BeautifyItem& item) {
    return item.ItemIcon ? item.ItemIcon : GetSpriteForItem(item.ItemIdentifier);
}

}  // namespace game
