#pragma once

#include "engine/draw/Picture.h"
#include "runner/window/AlpacaRunLeaderboardTopPlayer.h"

namespace game {

/// A row of the ranking.
class AlpacaRunLeaderboardPlayer : public AlpacaRunLeaderboardTopPlayer {
 public:
    /// Without a place, it says so.
    void SetPlayerData(const LeaderboardUserData& player) override;
    void SetIsPresentPlayer();

 private:
    Ref<Text> _rank;
    Sprite _ownPlayerBackground;
    BOOST_DESCRIBE_CLASS(AlpacaRunLeaderboardPlayer, (AlpacaRunLeaderboardTopPlayer), (), (),
                         (_rank, _ownPlayerBackground))
};

}  // namespace game
