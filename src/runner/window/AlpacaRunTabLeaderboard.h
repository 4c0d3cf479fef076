#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Template.h"
#include "players/leaderboards/LeaderboardService.h"
#include "ui/widgets/TabPage.h"

namespace engine {
class Button;
}

namespace game {

class AlpacaRunLeaderboardPlayer;
class AlpacaRunLeaderboardTopPlayer;

/// Who is ahead, and where the player stands. It asks the server when it is shown for the first time, and
/// each time after that until there is an answer.
class AlpacaRunTabLeaderboard : public TabPage {
 public:
    void Created() override;
    void Activated() override;

 private:
    void GetLeaderboardData();
    void OnOwnUserData(const std::optional<LeaderboardUserData>& own);
    void OnRankedUserDataReady(const std::vector<LeaderboardUserData>& players);
    void OnRankedUserDataError(LeaderboardError error);
    Routine SetupLeaderboard();
    void Show(const LeaderboardUserData& player);
    void OnLeaderboardRewardsClick();

    std::int32_t _maxLeaderboardPlayers = 20;
    std::int32_t _leaderboardLoadingTimeoutInSec = 10;
    Ref<Button> _leaderboardRewardsButton;
    Ref<AlpacaRunLeaderboardTopPlayer> _playerRank1, _playerRank2, _playerRank3;
    Template<AlpacaRunLeaderboardPlayer> _leaderboardPlayerPrefab, _ownPlayerPrefab;
    Ref<SceneObject> _leaderboardPlayerContainer, _unlistedPlayerContainer, _loadingCircle, _errorMessage,
        _nobody, _confetti;
    BOOST_DESCRIBE_CLASS(AlpacaRunTabLeaderboard, (TabPage), (), (),
                         (_maxLeaderboardPlayers, _leaderboardLoadingTimeoutInSec, _leaderboardRewardsButton,
                          _playerRank1, _playerRank2, _playerRank3, _leaderboardPlayerPrefab,
                          _ownPlayerPrefab, _leaderboardPlayerContainer, _unlistedPlayerContainer,
                          _loadingCircle, _errorMessage, _nobody, _confetti))

    /// Hears the answers until there is one: others ask, too, and everybody hears all.
    Shared<Owner> _rankedAnswer;
    std::optional<LeaderboardUserData> _ownUserData;
    std::optional<std::vector<LeaderboardUserData>> _rankedUserData;
};

}  // namespace game
