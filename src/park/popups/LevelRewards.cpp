#include "park/popups/LevelRewards.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "park/popups/LevelUpRewardEntry.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(LevelRewards);

void LevelRewards::ShowNextLevel(const Sprite& visitor) {
    auto& park = GetService<BeautifyService>();
    const auto level = park.ActualBeautifyLevelData();
    // The last level has none after it.
    auto* next = park.BeautifyLevelData().Find(park.BeautifyLevel() + 1);
    const std::int32_t visitors = next ? (*next)->VisitorMaximum - level->VisitorMaximum : 0;
    if (visitors != 0) Add().Setup("+" + Loca::Number(visitors), visitor);
    for (auto& reward : level->Rewards) Add().Setup(reward);
}

LevelUpRewardEntry& LevelRewards::Add() {
    auto& entry = Instantiate(_rewardPrefab, Object());
    _entries.emplace_back(entry);
    return entry;
}

}  // namespace game
