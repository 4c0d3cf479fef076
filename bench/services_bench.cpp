#include <benchmark/benchmark.h>

#include <functional>

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Clock.h"
#include "RunningGame.h"

using namespace game;

namespace {

/// The time of what is measured, per plain call of as many functions. Both run in turns, so that a busy
/// machine slows them alike.
template <class Work>
void CompareWithCalls(benchmark::State& state, int count, std::function<void()> call, const Work& work) {
    std::vector<std::function<void()>> calls(count, call);
    double ours = 0, plain = 0;
    for (auto _ : state) {
        auto start = Time::now();
        work();
        ours += SecondsSince(start);
        start = Time::now();
        for (auto& one : calls) one();
        plain += SecondsSince(start);
    }
    state.counters["ratio"] = ours / plain;
}

/// A merge raises several statistics, and much of the game listens, here 1,000. `ratio` stays below 10.
void RaiseAStatistic(benchmark::State& state) {
    RunningGame game;
    auto& statistics = GetService<StatisticService>();
    std::int64_t heard = 0;
    for (int i = 0; i < 1000; ++i) {
        statistics.OnStatisticUpdated.Add(
            &statistics, [&heard](const std::string& name, std::int32_t) { heard += name == "build"; });
    }
    const std::string merge = "merge";
    CompareWithCalls(
        state, 1000, [&] { heard += merge == "build"; }, [&] { statistics.IncreaseStatistic(merge, 1); });
    benchmark::DoNotOptimize(heard);
}
BENCHMARK(RaiseAStatistic)->MinWarmUpTime(0.1);

/// Once a second all running processes are told of the time, here 10,000. `ratio` stays below 10.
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
    CompareWithCalls(
        state, 10'000, [&told] { ++told; },
        [&] {
            ticked = false;
            while (!ticked) processes.EveryFrame();
        });
    if (told < std::int64_t{10'000} * state.iterations()) state.SkipWithError("Not all were told");
}
BENCHMARK(TickOfManyProcesses)->MinWarmUpTime(0.1);

}  // namespace
