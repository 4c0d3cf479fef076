#pragma once

#include <benchmark/benchmark.h>

#include <optional>

#include "engine/draw/Stage.h"
#include "PlainLoop.h"
#include "RunningGame.h"

/// Runs frames whose picture is new each time beside the same quads drawn plainly, both in turns, so that a
/// busy machine slows them alike. `ratio` is the frame's time per plain loop.
template <class Frame>
void CompareWithPlainLoop(benchmark::State& state, engine::Vector2Int size, const Frame& frame) {
    constexpr int FramesAlike = 30;
    std::optional<PlainLoop> plain;
    double ours = 0, theirs = 0, quads = 0;
    int frames = 0;
    auto& stage = engine::App::Stage();
    for (auto _ : state) {
        auto start = Time::now();
        frame();
        ours += SecondsSince(start);
        if (frames++ % FramesAlike == 0)
            plain.emplace(stage.Quads(), size.x, size.y, std::nullopt, stage.Corners());
        quads += static_cast<double>(stage.Quads().size());
        start = Time::now();
        plain->Frame();
        theirs += SecondsSince(start);
    }
    state.counters["quads"] = quads / frames;
    state.counters["ground"] = static_cast<double>(stage.Corners().size());
    state.counters["frame_us"] = ours / frames * 1e6;
    state.counters["plain_us"] = theirs / frames * 1e6;
    state.counters["ratio"] = ours / theirs;
}
