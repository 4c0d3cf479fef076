#include "runner/event/CollectibleItem.h"

#include <array>
#include <stdexcept>

#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"
#include "engine/describe/Register.h"
#include "runner/event/SelectableAnimal.h"
#include "runner/run/CollectibleScript.h"

namespace game {

REGISTER(CollectibleItem);

std::string CollectibleItem::GetItemName() const {
    return Loca::Get(LocaTable::AlpacaRun, "item_" + Identifier());
}

std::string CollectibleItem::GetDescription() const {
    return Loca::Get(LocaTable::AlpacaRun, "item_desc_" + Identifier());
}

std::int32_t CollectibleItem::GetScore() const {
    constexpr std::array<std::int32_t, 5> Scores = {10, 20, 40, 70, 150};
    return Scores.at(static_cast<std::size_t>(Rarity));
}

void CollectibleItem::CheckContent() const {
    CheckText("AlpacaRun", "item_" + Identifier());
    CheckText("AlpacaRun", "item_desc_" + Identifier());
    if ((Category == ItemCategory::Animals) != static_cast<bool>(FavouriteOf))
        throw std::runtime_error("\"Animals\" are favourites of an animal, and nothing else is");
}

}  // namespace game
