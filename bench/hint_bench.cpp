#include <benchmark/benchmark.h>

#include "FullBoard.h"
#include "merge/hints/ChooseHint.h"
#include "merge/objects/IPlayersTasks.h"

using namespace game;

namespace {

struct NeedsNothing : INeededObjects {
    bool IsNeeded(const MergeObjectTemplate&) const override { return false; }
};

/// The search for a hint may take 0.2 ms; the ratio stays below 1. It looks at everything when nothing
/// merges, and compares most when all things are the same.
void SearchingForAHint(benchmark::State& state, const char* kind) {
    FullBoard full;
    if (kind) {
        for (auto& cell : std::vector(full.Board.Grid().Cells())) full.Replace(kind, cell.GridPosition);
    }
    double seconds = 0;
    for (auto _ : state) {
        auto start = Time::now();
        benchmark::DoNotOptimize(ChooseHint(full.Board, NeedsNothing(), 100, Vector3(7, -11)));
        seconds += SecondsSince(start);
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 0.2e-3;
}
BENCHMARK_CAPTURE(SearchingForAHint, UsualThings, nullptr)->Iterations(1000);
BENCHMARK_CAPTURE(SearchingForAHint, SameThings, "wood_8")->Iterations(1000);

}  // namespace
