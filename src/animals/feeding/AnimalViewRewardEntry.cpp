#include "animals/feeding/AnimalViewRewardEntry.h"

#include <algorithm>

#include "animals/feeding/AnimalLevelBadge.h"
#include "animals/feeding/AnimalService.h"
#include "animals/feeding/AnimalViewRewardEntryRewardEntry.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace game {

REGISTER(AnimalViewRewardEntry);

void AnimalViewRewardEntry::Setup(const Shared<const AnimalData>& animal, std::int32_t level) {
    _animal = animal;
    _level = level;
    const bool isLast = level > animal->HighestLevel();
    if (isLast) {
        for (auto& reward : animal->LastReward) AddReward().Setup(reward);
    } else {
        ShowRewards(animal->LevelRewards.at(level - 1));
    }
    constexpr float Widest = 3;  // more of them are smaller, or they would lie over the button
    _rewardParent->SetLocalScale(std::min(1.0f, Widest / static_cast<float>(_rewardParent->ChildCount())));
    _way->SetActive(level > 1);
    _claimButton->OnClicked.Add(this, &AnimalViewRewardEntry::Claim);
    Refresh();
}

void AnimalViewRewardEntry::ShowRewards(const AnimalRewardData& level) {
    for (auto& reward : level.Rewards) AddReward().Setup(reward);
    if (!level.Rewards.empty()) return;
    const auto [icon, text] = level.Cutscene ? std::pair(_sceneSprite, "Popup_AnimalView_Scene")
                                             : std::pair(_dressingSprite, "Popup_AnimalView_Dressing");
    AddReward().Setup(level.GiftIcon ? level.GiftIcon : icon,
                      Loca::Get("Animal", level.GiftText.empty() ? text : level.GiftText));
}

AnimalViewRewardEntryRewardEntry& AnimalViewRewardEntry::AddReward() {
    auto& reward = Instantiate(_rewardPrefab, *_rewardParent);
    reward.OnSelect.Add(this, [this, &reward] { OnSelect.Raise(reward); });
    return reward;
}

void AnimalViewRewardEntry::Refresh() {
    auto& animals = GetService<AnimalService>();
    const std::int32_t reached = animals.LevelOf(*_animal);
    const bool isReached = _level <= reached, isClaimed = animals.IsClaimed(*_animal, _level);
    _claimedObject->SetActive(isReached && isClaimed);
    _claimable->SetActive(isReached && !isClaimed);
    _next->SetActive(_level == reached + 1);
    _ahead->SetActive(_level > reached + 1);

    if (_level > _animal->HighestLevel()) {
        _levelBadge->ShowEndless();
    } else {
        _levelBadge->Show(_level, isReached);
    }
    const float share =
        static_cast<float>(animals.ExperienceOf(*_animal)) / animals.NeededExperienceOf(*_animal);
    _levelFill->SetFillAmount(isReached ? 1 : _next->Active() ? std::min(share, 1.0f) : 0);
}

void AnimalViewRewardEntry::Claim() {
    GetService<AnimalService>().Claim(*_animal, _level);
    OnClaimed.Raise();
}

}  // namespace game
