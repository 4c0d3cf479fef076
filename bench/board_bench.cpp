#include <benchmark/benchmark.h>

#include "FullBoard.h"
#include "merge/objects/SourceMergeObject.h"
#include "merge/view/GridObjectViewModel.h"
#include "park/service/BeautifyService.h"

using namespace game;

namespace {

/// What a merge takes of the processor, from the drop to the last of 100 who hear of it.
double SecondsOfAMerge(MergeGridTheme theme, int times, const std::string& scene = "Practised") {
    FullBoard full(theme, {36, 78}, scene);
    // All that stands in the park hears of each count, too, and looks for stages that open.
    if (GetService<BeautifyService>().BeautifyObjects().Count() < 10)
        throw std::logic_error("The park is empty");
    int heard = 0;
    for (int i = 0; i < 50; ++i) {
        full.Board.OnMergedObjects.Add(&full.Board, [&] { ++heard; });
        full.Board.OnMergeGridUpdated.Add(&full.Board, [&] { ++heard; });
    }
    double seconds = 0;
    for (int i = 0; i < times; ++i) {
        auto target = full.Replace("plant_1", {3, 3}), dragged = full.Replace("plant_1", {5, 5});
        full.Frame();
        auto start = Time::now();
        full.Board.Drop(dragged, {3, 3});
        full.Board.FinishMerge(*target);
        seconds += SecondsSince(start);
        full.Lay("wood_1", {5, 5});
    }
    benchmark::DoNotOptimize(heard);
    return seconds / times;
}

/// It may take 0.3 ms on a board of 7 x 9, also where each count may unlock an offer, and on one of 50 x 50
/// no more than the cells are more. All ratios stay below 1.
void Merging(benchmark::State& state) {
    constexpr int Times = 200;
    constexpr double MoreCells = 50.0 * 50 / (7 * 9);
    double seconds = 0, withOffers = 0, onLargeBoard = 0;
    for (auto _ : state) {
        seconds += SecondsOfAMerge(MergeGridTheme::Grass, Times);
        withOffers += SecondsOfAMerge(MergeGridTheme::Grass, Times, "Offers");
        onLargeBoard += SecondsOfAMerge(MergeGridTheme::Desert, Times);
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 0.3e-3;
    state.counters["of_time_limit_with_offers"] =
        withOffers / static_cast<double>(state.iterations()) / 0.3e-3;
    state.counters["growth_of_limit"] = onLargeBoard / seconds / MoreCells;
}
BENCHMARK(Merging)->Iterations(3);

/// Building the board may take 30 ms, entering it 1 ms; the ratios stay below 1.
void EnteringTheBoard(benchmark::State& state) {
    FullBoard full;
    double building = 0, entering = 0;
    for (auto _ : state) {
        full.Board.StartMergeGrid(MergeGridTheme::Desert);
        full.Frame();
        auto start = Time::now();
        full.Board.StartMergeGrid(MergeGridTheme::Grass);
        building += SecondsSince(start);
        full.Frame();
        start = Time::now();
        full.Board.StartMergeGrid(MergeGridTheme::Grass);
        entering += SecondsSince(start);
    }
    state.counters["building_of_limit"] = building / static_cast<double>(state.iterations()) / 30e-3;
    state.counters["entering_of_limit"] = entering / static_cast<double>(state.iterations()) / 1e-3;
}
BENCHMARK(EnteringTheBoard)->Iterations(10);

/// A frame of busy play, without drawing, may take 0.04 ms; the ratio stays below 1. Ten sources rest, one
/// thing is carried about, and a merge always runs.
void PlayingOnAFullBoard(benchmark::State& state) {
    FullBoard full;
    for (int x = 1; x <= 5; ++x) {
        for (int y : {1, 9}) {
            auto source = full.Replace("source_chicken&wolf_2", {x, y}).As<SourceMergeObject>();
            if (!source->IsResting()) state.SkipWithError("the source does not rest");
        }
    }
    auto& carried = *full.Board.Grid().GetGridObject({1, 4})->View();
    Shared<BaseMergeObject> target;
    double seconds = 0;
    int frame = 0;
    for (auto _ : state) {
        if (frame++ % 20 == 0) {
            if (target) full.Lay("wood_1", {5, 5});
            target = full.Replace("plant_1", {3, 3});
            full.Board.Drop(full.Replace("plant_1", {5, 5}), {3, 3});
        }
        carried.Object().SetPosition({1 + static_cast<float>(frame % 60) / 10, -4});
        auto start = Time::now();
        full.Frame();
        seconds += SecondsSince(start);
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 0.04e-3;
}
BENCHMARK(PlayingOnAFullBoard)->Iterations(2000);

}  // namespace
