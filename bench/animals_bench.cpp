#include <benchmark/benchmark.h>

#include "animals/dressing/CustomizationService.h"
#include "core/services/GetService.h"
#include "engine/scene/World.h"
#include "RunningGame.h"

namespace {

/// Six animals that wear something wherever they can may take 0.05 ms of each frame besides drawing; the
/// ratio stays below 1. What is not theirs is the same frame without them.
void SixDressedAnimals(benchmark::State& state) {
    RunningGame game("Dressing");
    game.Settle();
    auto& dressing = game::GetService<game::CustomizationService>();
    auto models = engine::App::World().Root().Find("world")->AllInChildren<game::AnimalModel>();
    for (std::size_t i = 0; i < models.size(); ++i)
        for (auto& [slot, place] : models[i]->Places())
            models[i]->PutOn(dressing.GetSlotList(*dressing.Animals().at(i), slot).back());
    game.Settle();
    double with = 0, without = 0;
    for (auto _ : state) {
        with += game.SecondsOfFrames(60);
        for (auto* model : models) model->SetEnabled(false);
        without += game.SecondsOfFrames(60);
        for (auto* model : models) model->SetEnabled(true);
    }
    state.counters["of_time_limit"] = (with - without) / static_cast<double>(state.iterations()) / 0.05e-3;
}
BENCHMARK(SixDressedAnimals);

}  // namespace
