#include "runner/popups/PopupAlpacaRunLeaderboardRewards.h"

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/AlpacaRunLeaderboardRewardsContainer.h"

namespace game {

REGISTER(PopupAlpacaRunLeaderboardRewards);

void PopupAlpacaRunLeaderboardRewards::Fill() {
    for (auto& rewards : Data().Rewards) {
        auto& bracket = Instantiate(_rewardsContainerPrefab, *_scrollViewContent);
        bracket.SetRewardData(rewards);
        bracket.Object().SetLocalScale(0);
        _brackets.emplace_back(bracket.Object());
    }
    LeaderboardRewards own{.MinRank = Data().OwnRank};
    if (Data().OwnScore > 0) own.Rewards = TheRace().GetLeaderboardRankRewards(Data().OwnRank);
    Instantiate(_ownRewardsPrefab, *_ownRewardsContainer).SetRewardData(own);
}

/// One after another.
Routine PopupAlpacaRunLeaderboardRewards::Opening() {
    for (std::size_t i = 0; i < _brackets.size(); ++i)
        Tween(*_brackets[i]).Wait(0.1 * static_cast<double>(i + 1)).Scale(1, 0.25, Ease::OutBack);
    return Popup::Opening();
}

}  // namespace game
