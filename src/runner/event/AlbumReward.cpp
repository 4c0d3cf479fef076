#include "runner/event/AlbumReward.h"

#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"

namespace game {

std::string CollectibleItemCategory::GetCategoryName() const {
    return Loca::Get(LocaTable::AlpacaRun, "category_" + NameOf(Category));
}

void CollectibleItemCategory::CheckContent() const { CheckText("AlpacaRun", "category_" + NameOf(Category)); }

}  // namespace game
