#include <benchmark/benchmark.h>

#include "engine/draw/Stage.h"
#include "FullBoard.h"
#include "merge/view/GridObjectViewModel.h"
#include "PlainLoop.h"

using namespace engine;

namespace {

/// A frame of the full board, as large as a desktop window, in which a thing is carried about, beside the
/// same quads drawn plainly. Both in turns, so that a busy machine slows them alike. `ratio` is the frame's
/// time per plain loop.
void MovingBoardAgainstPlainLoop(benchmark::State& state) {
    FullBoard board(game::MergeGridTheme::Grass, WindowSize);
    SceneObject& carried = board.Board.Grid().GetGridObject({1, 4})->View()->Object();
    int frames = 0;
    auto frame = [&] {
        carried.SetPosition({1 + static_cast<float>(++frames % 60) / 10, -4});
        board.Frame(true);
    };
    board.Settle();
    frame();
    PlainLoop plain(App::Stage().Quads(), WindowSize.x, WindowSize.y);
    double ours = 0, theirs = 0;
    for (auto _ : state) {
        auto start = Time::now();
        frame();
        ours += SecondsSince(start);
        start = Time::now();
        plain.Frame();
        theirs += SecondsSince(start);
    }
    state.counters["quads"] = static_cast<double>(App::Stage().Quads().size());
    state.counters["frame_us"] = ours / static_cast<double>(state.iterations()) * 1e6;
    state.counters["plain_us"] = theirs / static_cast<double>(state.iterations()) * 1e6;
    state.counters["ratio"] = ours / theirs;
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
