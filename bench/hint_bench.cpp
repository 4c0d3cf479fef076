#include <benchmark/benchmark.h>

#include "FullBoard.h"
#include "merge/hints/ChooseHint.h"
#include "merge/objects/INeededObjects.h"

using namespace game;

namespace {

struct NeedsNothing : INeededObjects {
    Demand DemandFor(const MergeObjectTemplate&) const override { return Demand::None; }
};

/// The search for a hint may take 0.2 ms; the ratio stays below 1.
double ShareOfLimit(const FullBoard& full, benchmark::State& state) {
    double seconds = 0;
    for (auto _ : state) {
        auto start = Time::now();
        const Hint hint = ChooseHint(full.Board, NeedsNothing(), 100, Vector3(7, -11));
        seconds += SecondsSince(start);
        if (!hint.IsForStorage) return state.SkipWithError("something else was found first"), 0;
    }
    return seconds / static_cast<double>(state.iterations()) / 0.2e-3;
}

/// Nothing merges, so it looks at everything.
void SearchingAmongDifferentThings(benchmark::State& state) {
    FullBoard full;
    std::vector<Shared<const MergeObjectTemplate>> kinds;
    for (auto& line : full.Board.Lines().All()) {
        for (auto& kind : line->Objects) {
            if (!kind->Collectable()) kinds.push_back(kind);
        }
    }
    for (auto& cell : std::vector(full.Board.Grid().Cells())) {
        full.Replace(kinds.back()->Identifier().c_str(), cell.GridPosition);
        kinds.pop_back();
    }
    state.counters["of_time_limit"] = ShareOfLimit(full, state);
}
BENCHMARK(SearchingAmongDifferentThings)->Iterations(1000);

/// All are equal and at the end of their line, so it compares each with each.
void SearchingAmongEqualThings(benchmark::State& state) {
    FullBoard full;
    for (auto& cell : std::vector(full.Board.Grid().Cells())) full.Replace("wood_8", cell.GridPosition);
    state.counters["of_time_limit"] = ShareOfLimit(full, state);
}
BENCHMARK(SearchingAmongEqualThings)->Iterations(1000);

}  // namespace
