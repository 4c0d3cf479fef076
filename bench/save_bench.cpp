#include <benchmark/benchmark.h>

#include "core/items/EventInventoryItemStackable.h"
#include "core/items/InventoryService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "RunningGame.h"

using namespace game;

namespace {

/// Of a player who has played for years: 2 MB.
void FillSave() {
    for (int i = 0; i < 30'000; ++i) {
        GetService<StatisticService>().SetStatistic("merged_line_of_flowers_" + std::to_string(i), i);
    }
    for (int i = 0; i < 6'000; ++i) {
        GetService<InventoryService>().AddInventoryItemStackable(
            MakeShared<EventInventoryItemStackable>("event_coin_of_year_" + std::to_string(i), i));
    }
}

std::filesystem::path SaveFile() { return App::Settings().PersistentFolder / "saveData.game"; }

/// The frame that saves may take 30 ms; the ratio stays below 1.
void WriteALargeSave(benchmark::State& state) {
    RunningGame game;
    FillSave();
    auto start = Time::now();
    for (auto _ : state) GetService<SaveService>().ExternalSave();
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 30e-3;
    state.counters["megabytes"] = static_cast<double>(std::filesystem::file_size(SaveFile())) / 1e6;
}
BENCHMARK(WriteALargeSave)->MinWarmUpTime(0.1);

/// What a large save adds to the start of the game: reading the file, and giving every service its record. It
/// may take 50 ms; the ratio stays below 1.
void ReadALargeSave(benchmark::State& state) {
    PlayerFolder folder;
    {
        RunningGame game(folder);
        FillSave();
        GetService<SaveService>().ExternalSave();
    }
    double with = 0, without = 0;
    auto measure = [&](double& seconds) {
        auto start = Time::now();
        RunningGame game(folder);
        seconds += SecondsSince(start);
    };
    std::filesystem::path file = folder.Path / "saveData.game", aside = file;
    aside += ".aside";
    for (auto _ : state) {
        measure(with);
        std::filesystem::rename(file, aside);
        measure(without);
        std::filesystem::rename(aside, file);
    }
    state.counters["of_time_limit"] = (with - without) / static_cast<double>(state.iterations()) / 50e-3;
}
BENCHMARK(ReadALargeSave)->Iterations(10);

}  // namespace
