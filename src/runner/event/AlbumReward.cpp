#include "runner/event/AlbumReward.h"

#include <stdexcept>

#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"

namespace game {

std::string CollectibleItemCategory::GetCategoryName() const {
    return Loca::Get(LocaTable::AlpacaRun, "category_" + NameOf(Category));
}

void CollectibleItemCategory::CheckContent() const {
    CheckText("AlpacaRun", "category_" + NameOf(Category));
    if (!Icon || Reward.ItemAmount <= 0)
        throw std::runtime_error("a chapter of the album needs an \"Icon\" and a \"Reward\"");
}

void AlbumReward::CheckContent() const {
    if (ScoreToUnlock <= 0 || Reward.ItemAmount <= 0)
        throw std::runtime_error("it needs a \"ScoreToUnlock\" and a \"Reward\"");
}

}  // namespace game
