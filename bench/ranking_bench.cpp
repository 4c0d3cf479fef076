#include <benchmark/benchmark.h>

#include "RunningGame.h"
#include "server/FullLeaderboard.h"
#include "support/Client.h"
#include "support/Server.h"

namespace {

/// What the last of 100,000 players waits for an answer, which may be 5 ms; the ratio stays below 1.
void AskOfALargeLeaderboard(benchmark::State& state, const std::string& what) {
    constexpr int Players = 100'000;
    Server server;
    FillLeaderboard(server.File(), "run", false, Players);
    Client last{server.Uri()};
    last.Register("phone");
    last.Ask("POST", "/ranking/users/run", "1");
    auto start = Time::now();
    for (auto _ : state) {
        if (last.Ask("GET", "/ranking/users/run" + what).Status != 200) state.SkipWithError("No answer");
    }
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 5e-3;
}
BENCHMARK_CAPTURE(AskOfALargeLeaderboard, OwnPlace, "")->MinWarmUpTime(0.1);
BENCHMARK_CAPTURE(AskOfALargeLeaderboard, Top100, "/top100")->MinWarmUpTime(0.1);

}  // namespace
