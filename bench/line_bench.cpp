#include <benchmark/benchmark.h>

#include "engine/web/Web.h"
#include "engine/web/WebLine.h"
#include "support/Server.h"

namespace {

/// What the line to the server costs in each frame while nobody says anything: next to nothing of the 16 ms
/// that a frame may take.
void AnOpenLineAtRest(benchmark::State& state) {
    Server server;
    engine::Web web;
    auto line = web.OpenLine("ws" + server.Uri().substr(4) + "/push");
    while (!line->IsDone()) web.EveryFrame(1);
    for (auto _ : state) web.EveryFrame();
    if (!line->IsOpen()) state.SkipWithError("The line did not stay open");
    state.counters["of_a_frame"] = benchmark::Counter(
        1.0 / 60, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(AnOpenLineAtRest)->MinTime(0.2);

}  // namespace
