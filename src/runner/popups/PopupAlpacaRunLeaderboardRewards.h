#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "runner/event/AlbumReward.h"
#include "ui/popup/Popup.h"

namespace game {

class AlpacaRunLeaderboardRewardsContainer;

struct PopupDataAlpacaRunLeaderboardRewards {
    std::vector<LeaderboardRewards> Rewards;
    std::int32_t OwnRank = -1, OwnScore = 0;
};

/// What each rank of the race gets at its end, and what the player would get now.
class PopupAlpacaRunLeaderboardRewards : public Popup<PopupDataAlpacaRunLeaderboardRewards> {
 private:
    void Fill() override;
    Routine Opening() override;

    Ref<SceneObject> _scrollViewContent, _ownRewardsContainer;
    Template<AlpacaRunLeaderboardRewardsContainer> _rewardsContainerPrefab, _ownRewardsPrefab;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunLeaderboardRewards, (BasePopup), (), (),
                         (_scrollViewContent, _ownRewardsContainer, _rewardsContainerPrefab,
                          _ownRewardsPrefab))

    std::vector<Ref<SceneObject>> _brackets;
};

}  // namespace game
