#include "runner/popups/AlpacaRunLeaderboardRewardsContainer.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runner/popups/AlpacaRunLeaderboardReward.h"

namespace game {

REGISTER(AlpacaRunLeaderboardRewardsContainer);

void AlpacaRunLeaderboardRewardsContainer::SetRewardData(const LeaderboardRewards& rewards) {
    ShowRank(rewards);
    _noRewardsText->SetActive(rewards.Rewards.empty());
    for (auto& item : rewards.Rewards) {
        if (item.ItemAmount > 0) Instantiate(_rewardPrefab, *_rewardsContainer).SetItemData(item);
    }
}

void AlpacaRunLeaderboardRewardsContainer::ShowRank(const LeaderboardRewards& rewards) {
    const Sprite* medals[] = {&_spriteRank1, &_spriteRank2, &_spriteRank3};
    const std::int32_t first = rewards.MinRank, last = rewards.MaxRank;
    const bool hasMedal = last <= first && first >= 1 && first <= std::ssize(medals);
    _rewardRankImage->SetActive(hasMedal);
    _rewardRankText->SetActive(!hasMedal);
    if (hasMedal) return _rewardRankImage->SetSprite(*medals[first - 1]);
    if (first < 1) return _rewardRankText->SetText("-");
    _rewardRankText->SetText(last > first ? Loca::Number(first) + "-" + Loca::Number(last)
                                          : Loca::Number(first));
}

}  // namespace game
