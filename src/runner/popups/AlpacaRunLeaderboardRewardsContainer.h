#pragma once

#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "runner/event/AlbumReward.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class AlpacaRunLeaderboardReward;

/// Some ranks, and what each of them gets. Where the last rank lies below the first, it is the first alone.
class AlpacaRunLeaderboardRewardsContainer : public Component {
 public:
    void SetRewardData(const LeaderboardRewards& rewards);

 private:
    void ShowRank(const LeaderboardRewards& rewards);

    Ref<Text> _rewardRankText;
    Ref<Image> _rewardRankImage;
    Ref<SceneObject> _rewardsContainer, _noRewardsText;
    Template<AlpacaRunLeaderboardReward> _rewardPrefab;
    Sprite _spriteRank1, _spriteRank2, _spriteRank3;
    BOOST_DESCRIBE_CLASS(AlpacaRunLeaderboardRewardsContainer, (Component), (), (),
                         (_rewardRankText, _rewardRankImage, _rewardsContainer, _noRewardsText, _rewardPrefab,
                          _spriteRank1, _spriteRank2, _spriteRank3))
};

}  // namespace game
