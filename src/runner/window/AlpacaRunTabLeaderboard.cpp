#include "runner/window/AlpacaRunTabLeaderboard.h"

#include <algorithm>

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/PopupAlpacaRunLeaderboardRewards.h"
#include "runner/window/AlpacaRunLeaderboardPlayer.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(AlpacaRunTabLeaderboard);

void AlpacaRunTabLeaderboard::Created() {
    _leaderboardRewardsButton->OnClicked.Add(this, &AlpacaRunTabLeaderboard::OnLeaderboardRewardsClick);
}

/// Who looks at another page meanwhile stops waiting, and goes on with that here.
void AlpacaRunTabLeaderboard::Activated() {
    const bool isShown = _unlistedPlayerContainer->ChildCount() > 0;
    if (isShown) return;
    if (!_rankedUserData && !_rankedAnswer) GetLeaderboardData();
    StartRoutine(SetupLeaderboard());
}

void AlpacaRunTabLeaderboard::GetLeaderboardData() {
    auto& leaderboards = GetService<LeaderboardService>();
    _rankedAnswer = MakeShared<Owner>();
    leaderboards.MultipleUserDataReady.Add(
        _rankedAnswer.Get(),
        [this](const std::vector<LeaderboardUserData>& players) { OnRankedUserDataReady(players); });
    leaderboards.MultipleUserDataError.Add(_rankedAnswer.Get(),
                                           [this](LeaderboardError error) { OnRankedUserDataError(error); });
    leaderboards.SettlePoolUserScore(TheRace().EventData().CurrentLeaderboardId, EventAlpacaRun::HeldPoints(),
                                     {this, &AlpacaRunTabLeaderboard::OnOwnUserData});
}

/// The others are asked for after that: the player stands among them with all points.
void AlpacaRunTabLeaderboard::OnOwnUserData(const std::optional<LeaderboardUserData>& own) {
    _ownUserData =
        own.value_or(LeaderboardUserData{.UserData = GetService<NetworkService>().UserData(), .Ranking = -1});
    GetService<LeaderboardService>().GetPoolTop100Users(TheRace().EventData().CurrentLeaderboardId);
}

void AlpacaRunTabLeaderboard::OnRankedUserDataReady(const std::vector<LeaderboardUserData>& players) {
    _rankedUserData = players;
    _rankedAnswer = nullptr;
}

/// Before the first run of a race there is nobody to be seen.
void AlpacaRunTabLeaderboard::OnRankedUserDataError(LeaderboardError error) {
    if (error == LeaderboardError::NothingThere) return OnRankedUserDataReady({});
    _rankedAnswer = nullptr;
}

Routine AlpacaRunTabLeaderboard::SetupLeaderboard() {
    _errorMessage->SetActive(false);
    _loadingCircle->SetActive(true);
    const double latest = App::Clock().RealSeconds() + _leaderboardLoadingTimeoutInSec;
    co_await Until{[&] { return (_ownUserData && _rankedUserData) || App::Clock().RealSeconds() > latest; }};
    _loadingCircle->SetActive(false);
    if (!_ownUserData || !_rankedUserData) {
        _errorMessage->SetActive(true);
        _rankedAnswer = nullptr;
        co_return;
    }
    auto& players = *_rankedUserData;
    std::ranges::stable_sort(players, {}, &LeaderboardUserData::Ranking);
    if (std::ssize(players) > _maxLeaderboardPlayers) players.resize(_maxLeaderboardPlayers);
    for (auto& player : players) Show(player);
    _nobody->SetActive(players.empty());
    _confetti->SetActive(!players.empty());

    Instantiate(_ownPlayerPrefab, *_unlistedPlayerContainer).SetPlayerData(*_ownUserData);
}

void AlpacaRunTabLeaderboard::Show(const LeaderboardUserData& player) {
    const Ref<AlpacaRunLeaderboardTopPlayer> podium[] = {_playerRank1, _playerRank2, _playerRank3};
    if (player.Ranking <= 0) return;
    if (player.Ranking <= std::ssize(podium)) return podium[player.Ranking - 1]->SetPlayerData(player);
    Instantiate(_leaderboardPlayerPrefab, *_leaderboardPlayerContainer).SetPlayerData(player);
}

void AlpacaRunTabLeaderboard::OnLeaderboardRewardsClick() {
    PopupDataAlpacaRunLeaderboardRewards rewards{.Rewards = TheRace().LeaderboardRewards};
    if (_ownUserData) {
        rewards.OwnRank = _ownUserData->Ranking;
        rewards.OwnScore = _ownUserData->Score;
    }
    GetService<PopupService>().OpenPopup<PopupAlpacaRunLeaderboardRewards>(std::move(rewards));
}

}  // namespace game
