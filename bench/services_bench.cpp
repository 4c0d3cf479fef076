#include <benchmark/benchmark.h>

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Clock.h"
#include "RunningGame.h"

using namespace game;

namespace {

/// A merge raises several statistics, and much of the game listens: with 1,000 listeners one may cost 20 µs.
/// The ratio stays below 1.
void RaiseAStatistic(benchmark::State& state) {
    RunningGame game;
    auto& statistics = GetService<StatisticService>();
    std::int64_t heard = 0;
    for (int i = 0; i < 1000; ++i) {
        statistics.OnStatisticUpdated.Add(
            &statistics, [&heard](const std::string& name, std::int32_t) { heard += name == "build"; });
    }
    auto start = Time::now();
    for (auto _ : state) statistics.IncreaseStatistic("merge", 1);
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 20e-6;
    benchmark::DoNotOptimize(heard);
}
BENCHMARK(RaiseAStatistic)->MinWarmUpTime(0.1);

/// Once a second all running processes are told of the time. 10,000 of them may add 0.2 ms to that frame; the
/// ratio stays below 1.
void TickOfManyProcesses(benchmark::State& state) {
    RunningGame game;
    auto& processes = GetService<ProcessService>();
    std::int64_t told = 0;
    bool ticked = false;
    for (int i = 0; i < 10'000; ++i) {
        processes.CreateProcess({.OnProcessUpdated = {&processes, [&told] { ++told; }}}, 1'000'000);
    }
    processes.OnTick.Add(&processes, [&ticked] { ticked = true; });
    App::Clock().Advance(0.3f, game.Now);
    auto start = Time::now();
    for (auto _ : state) {
        ticked = false;
        while (!ticked) processes.EveryFrame();
    }
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 200e-6;
    if (told < std::int64_t{10'000} * state.iterations()) state.SkipWithError("Not all were told");
}
BENCHMARK(TickOfManyProcesses)->MinWarmUpTime(0.1);

}  // namespace
