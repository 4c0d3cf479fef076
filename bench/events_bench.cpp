#include <benchmark/benchmark.h>

#include "core/statistics/StatisticService.h"
#include "events/core/EventService.h"
#include "FullBoard.h"

using namespace game;

namespace {

/// Each merge is counted several times, and each count may open an event. With all that run in December, a
/// merge and what the events make of it may take as long as one without them, 0.3 ms; the ratio stays
/// below 1.
void MergingWhileEventsRun(benchmark::State& state) {
    FullBoard full(MergeGridTheme::Grass, {36, 78}, "Year");
    auto& events = GetService<EventService>();
    GetService<StatisticService>().SetStatistic("OpenTarrowin", 100);
    full.Now = {2026, 12, 10};
    full.Frame();
    for (auto& [identifier, event] : events.Events()) events.StartEvent(identifier);
    if (events.ActiveEvents().size() != 4) return state.SkipWithError("Not all of them run");
    double seconds = 0;
    for (auto _ : state) {
        auto target = full.Replace("plant_1", {3, 3}), dragged = full.Replace("plant_1", {5, 5});
        full.Frame();
        auto start = Time::now();
        full.Board.Drop(dragged, {3, 3});
        full.Board.FinishMerge(*target);
        events.EveryFrame();
        seconds += SecondsSince(start);
        full.Lay("wood_1", {5, 5});
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 0.3e-3;
}
BENCHMARK(MergingWhileEventsRun)->Iterations(500);

}  // namespace
