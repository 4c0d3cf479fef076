#include <benchmark/benchmark.h>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Clock.h"
#include "engine/motion/Timeline.h"
#include "engine/scene/World.h"
#include "RunningGame.h"
#include "story/scenes/Cutscene.h"
#include "story/scenes/CutsceneService.h"

using namespace game;

namespace {

/// A merge raises several counts, and all dialogues and scenes may wait for one of them: it may cost 20 µs.
/// The ratio stays below 1.
void RaiseAStatisticWithAllStoriesUnseen(benchmark::State& state) {
    RunningGame game("AllStories");
    auto& statistics = GetService<StatisticService>();
    auto start = Time::now();
    for (auto _ : state) statistics.SetStatistic("merge", 1);
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 20e-6;
}
BENCHMARK(RaiseAStatisticWithAllStoriesUnseen)->MinWarmUpTime(0.1);

/// The parade, with more than ten tracks, may take 0.1 ms of each frame besides drawing; the ratio stays
/// below 1.
void AScene(benchmark::State& state) {
    RunningGame game("AllStories");
    game.Settle();
    GetService<CutsceneService>().StartCutscene("Parade");
    for (int i = 0; i < 130; ++i) game.Frame();
    auto* scene = App::World().Root().GetInChildren<Cutscene>();
    if (!scene) return state.SkipWithError("The scene does not play");
    auto& timeline = scene->Need<Timeline>();
    auto start = Time::now();
    for (auto _ : state) {
        if (!timeline.Playing()) timeline.Play();
        App::Clock().Advance(1.0f / 60, game.Now);
        timeline.EveryFrame();
    }
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 0.1e-3;
}
BENCHMARK(AScene);

}  // namespace
