#pragma once

#include "runner/window/AlpacaRunLeaderboardTopPlayer.h"

namespace game {

/// A row of the ranking.
class AlpacaRunLeaderboardPlayer : public AlpacaRunLeaderboardTopPlayer {
 public:
    /// Without a place, it says so.
    void SetPlayerData(const LeaderboardUserData& player) override;

 private:
    Ref<Text> _rank;
    BOOST_DESCRIBE_CLASS(AlpacaRunLeaderboardPlayer, (AlpacaRunLeaderboardTopPlayer), (), (), (_rank))
};

}  // namespace game
