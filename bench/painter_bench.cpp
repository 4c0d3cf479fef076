#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/paint/Atlas.h"
#include "engine/paint/Painter.h"
#include "PlainLoop.h"
#include "support/Folders.h"

using namespace engine;

namespace {

/// A busy board's worth of quads: 63 cells, 63 items and 200 parts of the interface. All of them cover the
/// middle of the picture, where the one pixel lies that is drawn, so that none can be left out.
std::vector<Quad> BusyBoard(const Atlas& atlas, Vector2 size) {
    std::vector<Quad> quads;
    auto pictures = atlas.Pictures();
    for (int i = 0; i < 63 + 63 + 200; ++i) {
        Quad& quad = quads.emplace_back();
        quad.Picture = &pictures[i < 63 ? i % 2 : i % pictures.size()];
        quad.X = size.x / 2;
        quad.Y = size.y / 2;
        quad.Width = i < 63 ? 46 : 38 + i % 5;
        quad.Height = quad.Width;
        quad.Clip = 0;
    }
    return quads;
}

/// Both in turns, so that a busy machine slows them alike. `ratio` is the painter's time per plain loop.
void PainterAgainstPlainLoop(benchmark::State& state) {
    constexpr int Width = 360, Height = 780;
    Atlas atlas(BuildFolder() / "data/atlas");
    Painter painter(Width, Height, atlas);
    std::vector<Quad> quads = BusyBoard(atlas, painter.Size());
    std::vector<Rect> clips = {{Width / 2, Height / 2, 1, 1}};
    PlainLoop plain(quads, Width, Height, SDL_Rect{Width / 2, Height / 2, 1, 1});

    using Time = std::chrono::steady_clock;
    Time::duration ours{}, theirs{};
    auto frame = [&] {
        painter.Draw(quads, clips);
        painter.Present();
    };
    for (int i = 0; i < 3; ++i) frame();
    for (auto _ : state) {
        auto start = Time::now();
        frame();
        auto middle = Time::now();
        plain.Frame();
        ours += middle - start;
        theirs += Time::now() - middle;
    }
    using Micros = std::chrono::duration<double, std::micro>;
    state.counters["painter_us"] = Micros(ours).count() / state.iterations();
    state.counters["plain_us"] = Micros(theirs).count() / state.iterations();
    state.counters["ratio"] = Micros(ours) / Micros(theirs);
}
BENCHMARK(PainterAgainstPlainLoop)->MinWarmUpTime(0.2);

}  // namespace
