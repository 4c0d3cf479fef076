#include <benchmark/benchmark.h>

#include <optional>

#include "engine/draw/Stage.h"
#include "PlainLoop.h"
#include "RunningGame.h"

using namespace engine;

namespace {

constexpr Vector2Int WindowSize{540, 1170};

/// A way ahead in perspective, as large as a desktop window: 150 things and 250 pieces of ground, all of
/// which come nearer in each frame, beside the same quads drawn plainly. Both in turns, so that a busy
/// machine slows them alike. `ratio` is the frame's time per plain loop, and stays below 1.5.
void AWayAheadAgainstPlainLoop(benchmark::State& state) {
    constexpr int FramesAlike = 30;
    RunningGame game("WayAhead", WindowSize);
    game.Settle();
    for (int i = 0; i < 600; ++i) game.Frame(true);
    std::optional<PlainLoop> plain;
    double ours = 0, theirs = 0, quads = 0;
    int frames = 0;
    for (auto _ : state) {
        auto start = Time::now();
        game.Frame(true);
        ours += SecondsSince(start);
        if (frames++ % FramesAlike == 0)
            plain.emplace(App::Stage().Quads(), WindowSize.x, WindowSize.y, std::nullopt,
                          App::Stage().Corners());
        quads += static_cast<double>(App::Stage().Quads().size());
        start = Time::now();
        plain->Frame();
        theirs += SecondsSince(start);
    }
    state.counters["quads"] = quads / frames;
    state.counters["ground"] = static_cast<double>(App::Stage().Corners().size());
    state.counters["frame_us"] = ours / frames * 1e6;
    state.counters["plain_us"] = theirs / frames * 1e6;
    state.counters["ratio"] = ours / theirs;
}
BENCHMARK(AWayAheadAgainstPlainLoop)->MinWarmUpTime(0.2)->MinTime(2);

}  // namespace
