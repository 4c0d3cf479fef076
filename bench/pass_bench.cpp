#include <benchmark/benchmark.h>

#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "events/core/EventService.h"
#include "events/pass/EventBattlePass.h"
#include "RunningGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// The pass and its twenty steps may take 10 ms to open, and 0.3 ms longer than at rest for a frame in which
/// the player scrolls, both besides drawing; the ratios stay below 1.
void TheOpenPass(benchmark::State& state) {
    RunningGame running("Events");
    running.Settle();
    GetService<EventSwitches>().Offer("BattlePass");
    running.Settle();
    auto closeAll = [&] {
        while (GetService<PopupService>().IsAnyPopupOpen()) {
            GetService<PopupService>().CloseAllPopup();
            running.Settle();
        }
    };
    closeAll();
    auto* pass = GetService<EventService>().GetEventOfType<EventBattlePass>();
    if (!GetService<EventService>().IsActive(*pass)) return state.SkipWithError("It doesn't run");
    double opening = 0, scrolling = 0, resting = 0;
    for (auto _ : state) {
        auto start = Time::now();
        pass->OpenEventPopup();
        running.Frame();
        opening += SecondsSince(start);
        running.Settle();
        constexpr int Frames = 60;
        resting += running.SecondsOfFrames(Frames);
        auto& view = *App::World().Root().Find("PopupBattlePass")->GetInChildren<ScrollView>();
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
    state.counters["scrolling_of_limit"] = (scrolling - resting) / times / 0.3e-3;
}
BENCHMARK(TheOpenPass)->Iterations(20);

}  // namespace
