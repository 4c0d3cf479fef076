#include "trials/PopupAlpacaRunDebug.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"

namespace game {

REGISTER(AlpacaRunDebugDistanceSpawns);
REGISTER(PopupAlpacaRunDebug);

void PopupAlpacaRunDebug::Fill() {
    const auto active = TheRace().GetActiveCollectibleItems();
    for (const std::int32_t distance : _distances) {
        std::vector<Shared<const CollectibleItem>> here;
        for (auto& [category, items] : active)
            for (auto& item : items)
                if (item->MinDistance <= distance && distance <= item->GetMaxDistance()) here.push_back(item);
        Instantiate(_distanceSpawnsPrefab, *_distanceSpawnsContainer).Setup(distance, here);
    }
}

void AlpacaRunDebugDistanceSpawns::Setup(std::int32_t distance,
                                         const std::vector<Shared<const CollectibleItem>>& items) {
    _distanceText->SetText(std::to_string(distance) + "m");
    const std::pair<ItemRarity, Text&> amounts[] = {{ItemRarity::Star1, *_rarityAmount1},
                                                    {ItemRarity::Star2, *_rarityAmount2},
                                                    {ItemRarity::Star3, *_rarityAmount3},
                                                    {ItemRarity::Star4, *_rarityAmount4},
                                                    {ItemRarity::Star5, *_rarityAmount5}};
    for (auto& [rarity, text] : amounts) {
        const auto count = std::ranges::count(items, rarity, [](auto& item) { return item->Rarity; });
        text.SetText(std::to_string(count) + "x");
    }
    for (auto& item : items) Instantiate(_debugItemPrefab, *_debugItemContainer).SetSprite(item->ItemImage);
}

}  // namespace game
