#include <benchmark/benchmark.h>

#include <cmath>

#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "engine/draw/Stage.h"
#include "engine/draw/TileMap.h"
#include "engine/scene/World.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "park/visitors/VisitorService.h"
#include "RunningGame.h"

namespace {

using engine::App;
using game::BeautifyCamera;
using game::BiomeType;

/// The park, with nobody touching it, may take 0.02 ms of each frame besides drawing; the ratio stays below
/// 1. Ticks of the clock, and what the counters then write anew, are part of it.
void TheParkAtRest(benchmark::State& state) {
    RunningGame game;
    game.Settle();
    if (game::GameManager::Instance->GameState() != game::GameState::Beautify) {
        return state.SkipWithError("The game is not in the park");
    }
    auto start = Time::now();
    for (auto _ : state) game.Frame();
    state.counters["of_time_limit"] = SecondsSince(start) / static_cast<double>(state.iterations()) / 0.02e-3;
}
BENCHMARK(TheParkAtRest);

/// A finished park with 60 visitors, most of whom carry something. They may take 0.01 ms of each frame
/// besides drawing, also while the player is on the board; the ratio stays below 1. What is not theirs is the
/// same frame without them.
void AFullPark(benchmark::State& state, game::GameState place) {
    RunningGame game("LivingPark");
    game.Settle();
    for (int i = 0; i < 300 * 60; ++i) game.Frame();
    game::GameManager::Instance->StartGameState(place);
    game.Settle();
    auto& service = game::GetService<game::VisitorService>();
    if (service.GetVisitor() < 60) return state.SkipWithError("The park isn't full");
    double with = 0, without = 0;
    for (auto _ : state) {
        with += game.SecondsOfFrames(60);
        service.SetEnabled(false);
        App::World().Root().Find("visitors")->SetActive(false);
        without += game.SecondsOfFrames(60);
        App::World().Root().Find("visitors")->SetActive(true);
        service.SetEnabled(true);
    }
    state.counters["of_time_limit"] = (with - without) / static_cast<double>(state.iterations()) / 0.01e-3;
}
BENCHMARK_CAPTURE(AFullPark, InThePark, game::GameState::Beautify);
BENCHMARK_CAPTURE(AFullPark, FromTheBoard, game::GameState::MergeGrid);

/// The camera goes along the ground, drawn in software and as large as a desktop window. For 60 pictures a
/// second a frame may take 16 ms; the ratio stays below 1 from near and from afar, also where everything is
/// built and the ground has the most edges.
void GoingThroughThePark(benchmark::State& state, const char* scene, float zoom) {
    RunningGame game(scene, WindowSize);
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
    state.counters["quads"] = static_cast<double>(App::Stage().Quads().size());
}
BENCHMARK_CAPTURE(GoingThroughThePark, Near, "Practised", 25)
    ->MinWarmUpTime(0.2)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(GoingThroughThePark, Far, "Practised", 50)
    ->MinWarmUpTime(0.2)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(GoingThroughThePark, NearAndFull, "LivingPark", 25)
    ->MinWarmUpTime(0.2)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(GoingThroughThePark, FarAndFull, "LivingPark", 50)
    ->MinWarmUpTime(0.2)
    ->Unit(benchmark::kMillisecond);

/// A lawn grows and goes again around the fountain, a cell in each frame.
void ALawnThatGrows(benchmark::State& state) {
    RunningGame game("LivingPark", WindowSize);
    game.Settle();
    auto& ground = App::World().Root().Find("ground")->Need<engine::TileMap>();
    int frame = 0;
    for (auto _ : state) {
        const engine::Vector2Int cell{frame % 16 - 8, frame / 16 % 16 - 8};
        ground.SetTile(cell, ground.TileFor(frame / 256 % 2 ? "l" : "g", cell));
        ++frame;
        game.Frame(true);
    }
}
BENCHMARK(ALawnThatGrows)->MinWarmUpTime(0.2)->Unit(benchmark::kMillisecond);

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
