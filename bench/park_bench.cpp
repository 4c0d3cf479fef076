#include <benchmark/benchmark.h>

#include <cmath>

#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "RunningGame.h"

namespace {

using game::BeautifyCamera;
using game::BiomeType;

constexpr engine::Vector2Int WindowSize{540, 1170};

/// The park, with nobody touching it, may take 1 ms of each frame besides drawing; the ratio stays below 1.
/// Ticks of the clock, and what the counters then write anew, are part of it.
void TheParkAtRest(benchmark::State& state) {
    RunningGame game;
    game.Settle();
    if (game::GameManager::Instance->GameState() != game::GameState::Beautify) {
        return state.SkipWithError("The game is not in the park");
    }
    auto start = Time::now();
    for (auto _ : state) game.Frame();
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 1e-3;
}
BENCHMARK(TheParkAtRest);

/// The camera goes along the ground, drawn in software and as large as a desktop window. For 60 pictures a
/// second a frame may take 16 ms; the ratio stays below 1 from near and from afar.
void GoingThroughThePark(benchmark::State& state, float zoom) {
    RunningGame game("Practised", WindowSize);
    game.Settle();
    auto& camera = *BeautifyCamera::Instance;
    camera.SetZoom(zoom);
    float way = 0;
    auto start = Time::now();
    for (auto _ : state) {
        way += 0.05f;
        camera.SetPosition({1000 + 8 * std::sin(way), 0, 1000 + 8 * std::cos(way)});
        game.Frame(true);
    }
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 16e-3;
}
BENCHMARK_CAPTURE(GoingThroughThePark, Near, 25)->MinWarmUpTime(0.2)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(GoingThroughThePark, Far, 50)->MinWarmUpTime(0.2)->Unit(benchmark::kMillisecond);

/// To another place of the park, up to its first picture. Besides the fades of the loading screen this may
/// take 0.3 s; the ratio stays below 1.
void AJourney(benchmark::State& state) {
    RunningGame game("Practised", WindowSize);
    game.Settle();
    auto& biomes = game::GetService<game::BiomeService>();
    auto start = Time::now();
    for (auto _ : state) {
        biomes.ChangeBiome(biomes.BiomeType() == BiomeType::Starter ? BiomeType::Savannah
                                                                    : BiomeType::Starter);
        while (biomes.IsLoading()) game.Frame(true);
        game.Frame(true);
    }
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 0.3;
}
BENCHMARK(AJourney)->Unit(benchmark::kMillisecond);

}  // namespace
