#include <benchmark/benchmark.h>

#include <chrono>
#include <fstream>

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/content/Scenes.h"
#include "engine/paint/Atlas.h"
#include "engine/paint/AtlasFiles.h"
#include "engine/web/Web.h"
#include "Settings.h"
#include "support/Server.h"

namespace {

using namespace engine;
using Time = std::chrono::steady_clock;

double ResidentMegabytes() {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);) {
        if (line.starts_with("VmRSS:")) return std::stod(line.substr(6)) / 1024;
    }
    return 0;
}

/// As a game has done that has shown all its pictures.
void UnpackAllPictures() {
    for (const Picture& picture : App::Atlas().Pictures()) {
        for (int level = 0; level < AtlasLevels; ++level) App::Atlas().Unpack(picture, level);
    }
}

/// From nothing to the first picture of the loading screen, in software and as large as a desktop window.
/// Players wait for it, so the limits are half a second, and 100 MB after all pictures have been shown; both
/// ratios stay below 1. The memory is that of the whole program, so it counts only when this runs alone.
void StartOfTheGame(benchmark::State& state) {
    double seconds = 0, megabytes = 0;
    for (auto _ : state) {
        PlayerFolder folder;
        auto start = Time::now();
        App app(SettingsFor({540, 1170}, folder));
        App::Scenes().Load("Practised");
        DateTime now(2026, 1, 1);
        while (!App::Scenes().Loaded("Practised")) app.Frame(0.016f, now);
        app.Frame(0.016f, now);
        seconds += std::chrono::duration<double>(Time::now() - start).count();
        UnpackAllPictures();
        megabytes = ResidentMegabytes();
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 0.5;
    state.counters["of_memory_limit"] = megabytes / 100;
}
BENCHMARK(StartOfTheGame)->Unit(benchmark::kMillisecond);

/// A player's game on its server, from nothing until the park is entered. The clock of its frames runs ahead
/// of the real one, so that only work and answers take time, and what the start waits for on purpose does
/// not.
class WayIntoThePark {
 public:
    WayIntoThePark(AppSettings settings, DateTime now, const char* scene)
        : _app(std::move(settings)), _now(now) {
        App::Scenes().Load(scene);
        while (!game::GameManager::Instance || !game::GameManager::Instance->AllInitialized()) {
            constexpr double FrameSeconds = 0.016;
            App::Web().EveryFrame(FrameSeconds);
            _now = _now + TimeSpan::FromSeconds(FrameSeconds);
            _app.Frame(FrameSeconds, _now);
        }
    }
    /// As after some weeks of playing.
    void PlayAndQuit() {
        for (int i = 0; i < 1000; ++i) {
            game::GetService<game::StatisticService>().SetStatistic("merged_" + std::to_string(i), i);
            if (i < 200) game::CreditItem("merge_reward_" + std::to_string(i), i);
        }
        _app.TellQuitting();
    }

 private:
    App _app;
    DateTime _now;
};

/// Players wait for this one, too: 1.5 s at most. The ratio stays below 1, also where nobody answers who
/// sells something or pays for adverts.
void StartIntoThePark(benchmark::State& state, const char* scene) {
    Server server;
    PlayerFolder folder;
    AppSettings settings = SettingsFor({540, 1170}, folder);
    settings.ServerUri = server.Uri();
    DateTime now = DateTime::FromUnixSeconds(std::time(nullptr));
    WayIntoThePark(settings, now, scene).PlayAndQuit();
    double seconds = 0;
    for (auto _ : state) {
        auto start = Time::now();
        WayIntoThePark way(settings, now, scene);
        seconds += std::chrono::duration<double>(Time::now() - start).count();
        if (!game::GetService<game::NetworkService>().IsConnectedToServer())
            state.SkipWithError("It is offline");
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 1.5;
}
BENCHMARK_CAPTURE(StartIntoThePark, Usually, "Practised")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(StartIntoThePark, AmongSilentShops, "SilentShops")->Unit(benchmark::kMillisecond);

}  // namespace
