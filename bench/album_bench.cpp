#include <benchmark/benchmark.h>

#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"
#include "RunningGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"
#include "ui/widgets/TabButton.h"

using namespace game;

namespace {

/// The race's window may take 10 ms to open, as may its album, in which everything is found; and a frame in
/// which the player scrolls through that 0.3 ms longer than at rest. All besides drawing; the ratios stay
/// below 1.
void TheFullAlbum(benchmark::State& state) {
    RunningGame running("Events");
    running.Settle();
    GetService<EventSwitches>().Offer("AlpacaRun");
    running.Settle();
    auto closeAll = [&] {
        while (GetService<PopupService>().IsAnyPopupOpen()) {
            GetService<PopupService>().CloseAllPopup();
            running.Settle();
        }
    };
    auto& race = *GetService<EventService>().GetEventOfType<EventAlpacaRun>();
    GetService<EventService>().StartEvent(race.EventSettings().Identifier());
    closeAll();
    if (!GetService<EventService>().IsActive(race)) return state.SkipWithError("It doesn't run");
    for (auto& item : race.CollectibleItems())
        race.EventData().UnlockedItems[item->Category][item->Identifier()] = false;

    double opening = 0, album = 0, scrolling = 0, resting = 0;
    for (auto _ : state) {
        auto start = Time::now();
        race.OpenEventPopup();
        running.Frame();
        opening += SecondsSince(start);
        running.Settle();
        auto& window = *App::World().Root().Find("PopupAlpacaRun");
        start = Time::now();
        window.Find("albumTab")->Need<TabButton>().OnClicked.Raise();
        running.Frame();
        album += SecondsSince(start);
        running.Settle();
        constexpr int Frames = 60;
        resting += running.SecondsOfFrames(Frames);
        auto& view = *window.Find("albumScrollViewport")->GetInChildren<ScrollView>();
        start = Time::now();
        for (int i = 0; i < Frames; ++i) {
            view.SetNormalizedPosition({0, static_cast<float>(i) / Frames});
            running.Frame();
        }
        scrolling += SecondsSince(start) / Frames;
        closeAll();
    }
    const auto times = static_cast<double>(state.iterations());
    state.counters["opening_of_limit"] = opening / times / 10e-3;
    state.counters["album_of_limit"] = album / times / 10e-3;
    state.counters["scrolling_of_limit"] = (scrolling - resting) / times / 0.3e-3;
}
BENCHMARK(TheFullAlbum)->Iterations(20);

}  // namespace
