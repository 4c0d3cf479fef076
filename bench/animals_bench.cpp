#include <benchmark/benchmark.h>

#include "animals/dressing/CustomizationService.h"
#include "core/services/GetService.h"
#include "engine/scene/World.h"
#include "RunningGame.h"

namespace {

/// Six animals that wear something wherever they can may take 0.05 ms of a frame in which something moves, so
/// that the picture is put together anew; the ratio stays below 1. It is so small that drawing it costs next
/// to nothing. What is not theirs is the same frame without them.
void SixDressedAnimals(benchmark::State& state) {
    RunningGame game("Dressing");
    game.Settle();
    auto& dressing = game::GetService<game::CustomizationService>();
    auto models = engine::App::World().Root().Find("world")->AllInChildren<game::AnimalModel>();
    for (std::size_t i = 0; i < models.size(); ++i)
        for (auto& [slot, place] : models[i]->Places())
            models[i]->PutOn(dressing.GetSlotList(*dressing.Animals().at(i), slot).back());
    game.Settle();
    auto frames = [&] {
        const auto start = Time::now();
        for (int i = 0; i < 60; ++i) {
            engine::App::World().Changed();
            game.Frame(true);
        }
        return SecondsSince(start) / 60;
    };
    double with = 0, without = 0;
    for (auto _ : state) {
        with += frames();
        for (auto* model : models) model->SetEnabled(false);
        without += frames();
        for (auto* model : models) model->SetEnabled(true);
    }
    state.counters["of_time_limit"] = (with - without) / static_cast<double>(state.iterations()) / 0.05e-3;
}
BENCHMARK(SixDressedAnimals);

}  // namespace
