#include <benchmark/benchmark.h>

#include "AgainstPlainLoop.h"
#include "FullBoard.h"
#include "merge/view/GridObjectViewModel.h"

using namespace engine;

namespace {

/// The full board, as large as a desktop window, in which a thing is carried about.
void MovingBoardAgainstPlainLoop(benchmark::State& state) {
    FullBoard board(game::MergeGridTheme::Grass, WindowSize);
    SceneObject& carried = board.Board.Grid().GetGridObject({1, 4})->View()->Object();
    int frames = 0;
    board.Settle();
    CompareWithPlainLoop(state, WindowSize, [&] {
        carried.SetPosition({1 + static_cast<float>(++frames % 60) / 10, -4});
        board.Frame(true);
    });
}
BENCHMARK(MovingBoardAgainstPlainLoop)->MinWarmUpTime(0.2);

/// How fast game time runs when nobody looks, as in tests.
void FramesWithoutDrawing(benchmark::State& state) {
    FullBoard board;
    auto start = Time::now();
    for (auto _ : state) board.Frame();
    state.counters["times_real_time"] = static_cast<double>(state.iterations()) / 60 / SecondsSince(start);
}
BENCHMARK(FramesWithoutDrawing);

}  // namespace
