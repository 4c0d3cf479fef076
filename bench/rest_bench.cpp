#include <benchmark/benchmark.h>

#include <ctime>

#include "core/GameManager.h"
#include "engine/draw/Stage.h"
#include "PlainLoop.h"
#include "RunningGame.h"

using namespace engine;

namespace {

double ProcessorSeconds() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

/// A new player's game that nobody touches, as large as a desktop window, for a minute of its time. The
/// processor time it takes stands beside that of drawing the same picture plainly in each of its frames:
/// `of_always_drawing`. Players feel it in the phone's warmth, and see it in its battery. `of_limit` stays
/// below 1: a tenth of always drawing in a new park, a fifth on the board, where ten things bob, and a fifth
/// among 60 visitors, who never rest.
void AnIdleMinute(benchmark::State& state, const char* scene, game::GameState place, double limit) {
    constexpr int Frames = 60 * 60;
    RunningGame game(scene, WindowSize);
    game.Settle();
    game::GameManager::Instance->StartGameState(place);
    game.Settle();
    game.Frame(true);
    if (game::GameManager::Instance->GameState() != place)
        return state.SkipWithError("The game is elsewhere");
    PlainLoop plain(App::Stage().Quads(), WindowSize.x, WindowSize.y);
    double ours = 0, theirs = 0;
    for (auto _ : state) {
        double start = ProcessorSeconds();
        for (int i = 0; i < Frames; ++i) game.Frame(true);
        ours += ProcessorSeconds() - start;
        start = ProcessorSeconds();
        for (int i = 0; i < Frames; ++i) plain.Frame();
        theirs += ProcessorSeconds() - start;
    }
    state.counters["seconds"] = ours / static_cast<double>(state.iterations());
    state.counters["of_always_drawing"] = ours / theirs;
    state.counters["of_limit"] = ours / theirs / limit;
}
BENCHMARK_CAPTURE(AnIdleMinute, InANewPark, "Practised", game::GameState::Beautify, 0.1)->Iterations(1);
BENCHMARK_CAPTURE(AnIdleMinute, AmongVisitors, "LivingPark", game::GameState::Beautify, 0.2)->Iterations(1);
BENCHMARK_CAPTURE(AnIdleMinute, OnTheBoard, "Practised", game::GameState::MergeGrid, 0.2)->Iterations(1);

}  // namespace
