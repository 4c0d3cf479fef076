#include <benchmark/benchmark.h>

#include "core/GameManager.h"
#include "RunningGame.h"

namespace {

/// The park, with nobody touching it, may take 1 ms of each frame besides drawing; the ratio stays below 1.
/// Ticks of the clock, and what the counters then write anew, are part of it.
void TheParkAtRest(benchmark::State& state) {
    RunningGame game;
    game.Settle();
    if (game::GameManager::Instance->GameState() != game::GameState::Beautify) {
        return state.SkipWithError("The game is not in the park");
    }
    auto start = Time::now();
    for (auto _ : state) game.Frame();
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 1e-3;
}
BENCHMARK(TheParkAtRest);

}  // namespace
