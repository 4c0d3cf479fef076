#include <benchmark/benchmark.h>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/draw/Stage.h"
#include "engine/ui/ScrollView.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/window/PopupAlpacaRun.h"
#include "RunningGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"
#include "ui/widgets/TabButton.h"

using namespace game;

namespace {

/// Somebody who knows the race, and has found everything.
struct RaceWithAFullAlbum : RunningGame {
    RaceWithAFullAlbum() : RunningGame("Events") {
        Settle();
        GetService<StatisticService>().SetStatistic("AlpacaRun_FirstStart", 1);
        GetService<EventSwitches>().Offer("AlpacaRun");
        Settle();
        GetService<PopupService>().CloseAllPopup();  // a friend calls to the race, which begins then
        Settle();
        for (auto& item : TheRace().CollectibleItems())
            TheRace().EventData().UnlockedItems[item->Category][item->Identifier()] = false;
    }
};

/// From the tap to the first picture of the window may take 10 ms, also for who has found everything; the
/// ratio stays below 1.
void OpeningTheRace(benchmark::State& state) {
    RaceWithAFullAlbum running;
    double seconds = 0;
    for (auto _ : state) {
        GetService<PopupService>().CloseAllPopup();
        for (int i = 0; i < 60; ++i) running.Frame();
        const auto start = Time::now();
        TheRace().OpenEventPopup();
        running.Frame();
        App::Stage().Draw();
        seconds += SecondsSince(start);
        if (!GetService<PopupService>().CheckPopupOpen<PopupAlpacaRun>()) state.SkipWithError("It is closed");
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 10e-3;
}
BENCHMARK(OpeningTheRace);

/// The race's album, in which everything is found, may take 10 ms to show itself, and a frame in which the
/// player scrolls through it 0.3 ms longer than at rest. Both besides drawing; the ratios stay below 1.
void TheFullAlbum(benchmark::State& state) {
    RaceWithAFullAlbum running;
    GetService<PopupService>().CloseAllPopup();
    running.Settle();
    auto& window = GetService<PopupService>().OpenPopup<PopupAlpacaRun>(
        {.EventIdentifier = TheRace().EventSettings().Identifier()});
    const auto show = [&](const char* tab) {
        const auto start = Time::now();
        window.Object().Find(tab)->Need<TabButton>().OnClicked.Raise();
        running.Frame();
        return SecondsSince(start);
    };
    running.Settle();
    double opening = 0, scrolling = 0;
    for (auto _ : state) {
        opening += show("albumTab");
        running.Settle();
        constexpr int Frames = 60;
        const double resting = running.SecondsOfFrames(Frames);
        auto& view = *window.Object().Find("albumScrollViewport")->GetInChildren<ScrollView>();
        const auto start = Time::now();
        for (int i = 0; i < Frames; ++i) {
            view.SetNormalizedPosition({0, static_cast<float>(i) / Frames});
            running.Frame();
        }
        scrolling += SecondsSince(start) / Frames - resting;
        show("startTab");
    }
    const auto times = static_cast<double>(state.iterations());
    state.counters["opening_of_limit"] = opening / times / 10e-3;
    state.counters["scrolling_of_limit"] = scrolling / times / 0.3e-3;
}
BENCHMARK(TheFullAlbum)->Iterations(20);

}  // namespace
