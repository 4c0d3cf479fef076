#include "trials/ShowsRanking.h"

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "players/leaderboards/LeaderboardService.h"
#include "trials/RankingRow.h"

namespace game {

REGISTER(ShowsRanking);

void ShowsRanking::Created() { ServiceCore::Instance->WhenStarted(this, &ShowsRanking::Begin); }

void ShowsRanking::Begin() {
    GetService<LeaderboardService>().MultipleUserDataReady.Add(this, &ShowsRanking::Show);
    _earn->OnClicked.Add(this, [this] {
        auto& leaderboards = GetService<LeaderboardService>();
        leaderboards.IncreasePoolUserScore(_leaderboard, _points);
        leaderboards.GetPoolTop100Users(_leaderboard);
    });
    StartRoutine(LookOften());
}

Routine ShowsRanking::LookOften() {
    while (true) {
        GetService<LeaderboardService>().GetPoolTop100Users(_leaderboard);
        co_await Seconds(3);
    }
}

/// Nobody ever leaves a leaderboard.
void ShowsRanking::Show(const std::vector<LeaderboardUserData>& players) {
    while (_rows.size() < players.size()) _rows.emplace_back(Instantiate(_row, *_list));
    for (std::size_t i = 0; i < players.size(); ++i) _rows[i]->Show(players[i]);
}

}  // namespace game
