#include <benchmark/benchmark.h>

#include "core/statistics/StatisticService.h"
#include "FullBoard.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridHUD.h"
#include "quests/QuestService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// A full board, and all the wishes of the first hours at once.
struct ManyQuests : FullBoard {
    QuestService& Quests = GetService<QuestService>();

    ManyQuests() {
        auto& statistics = GetService<StatisticService>();
        statistics.SetStatistic("merge", 3);
        for (int i = 1; i <= 10; ++i) {
            for (int frame = 0; frame < 70; ++frame) Frame();  // somebody comes within a second
            statistics.SetStatistic("PreCoin_CoinQuest_Pre_" + std::to_string(i), 1);
        }
    }
};

/// With ten quests and a full board, a change of the board may cost 0.3 ms: counting, the marks of all
/// things, the cards and their row. The ratio stays below 1.
void CountingWishes(benchmark::State& state) {
    ManyQuests full;
    auto& row = GetService<UIService>().Hud<MergeGridHUD>().HeaderWidget();
    auto thing = full.Replace("wood_2", {3, 3});
    if (full.Quests.GetAllCurrentQuests().size() < 10) state.SkipWithError("there are too few quests");
    double seconds = 0;
    for (auto _ : state) {
        const bool isFree = thing->State == MergeObjectState::Free;
        thing->State = isFree ? MergeObjectState::Static : MergeObjectState::Free;
        auto start = Time::now();
        full.Board.OnMergeGridUpdated.Raise();
        row.LateInFrame();
        seconds += SecondsSince(start);
        full.Frame();
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 0.3e-3;
}
BENCHMARK(CountingWishes)->Iterations(1000);

}  // namespace
