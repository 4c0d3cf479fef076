#include <benchmark/benchmark.h>

#include <algorithm>

#include "animals/feeding/PopupAnimalOverview.h"
#include "core/services/GetService.h"
#include "engine/draw/Stage.h"
#include "events/core/EventService.h"
#include "events/core/IEventPopups.h"
#include "park/map/PopupWorldMap.h"
#include "PlainLoop.h"
#include "RunningGame.h"
#include "shop/offers/OfferService.h"
#include "shop/offers/PopupDataOffer.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

void CloseAll(RunningGame& running) {
    while (GetService<PopupService>().IsAnyPopupOpen()) {
        GetService<PopupService>().CloseAllPopup();
        running.Settle();
    }
}

void OpenEvent(RunningGame& running, const char* identifier) {
    auto& events = GetService<EventService>();
    auto& event = *events.Events().At(identifier);
    if (!events.IsActive(event)) {
        GetService<EventSwitches>().Offer(identifier);
        running.Settle();
        CloseAll(running);
    }
    dynamic_cast<IEventPopups&>(event).OpenEventPopup();
}
void OpenPass(RunningGame& running) { OpenEvent(running, "BattlePass"); }
void OpenWheel(RunningGame& running) { OpenEvent(running, "WheelOfFortune"); }
void OpenRush(RunningGame& running) { OpenEvent(running, "MergeMadness"); }
void OpenMap(RunningGame&) { GetService<PopupService>().OpenPopup<PopupWorldMap>(); }
void OpenAnimals(RunningGame&) { GetService<PopupService>().OpenPopup<PopupAnimalOverview>(); }
void OpenStarterPack(RunningGame&) {
    for (auto& [identifier, offer] : GetService<OfferService>().Offers()) {
        if (!offer->OfferData().PopupPrefab || offer->OfferData().PopupPrefab.Name() != "PopupStarterpack")
            continue;
        GetService<PopupService>().OpenPopup(offer->OfferData().PopupPrefab, PopupDataOffer{.Offer = offer});
        return;
    }
}

/// The first half second of a large popup, in which it grows, drawn in software and as large as a desktop
/// window. `ratio` is its time beside as many frames of what then stands there, drawn plainly; it should stay
/// below 2. `worst_ms` is the longest frame after the first one, which also makes the popup: beyond 16 one
/// sees it stutter.
void OpeningFrameByFrame(benchmark::State& state, void (*open)(RunningGame&), const char* scene = "Events") {
    constexpr int Frames = 30;
    RunningGame running(scene, WindowSize);
    running.Settle();
    CloseAll(running);
    open(running);
    running.Settle();
    double ours = 0, theirs = 0, worst = 0;
    for (auto _ : state) {
        CloseAll(running);
        for (int i = 0; i < 60; ++i) running.Frame(true);
        open(running);
        running.Frame(true);
        for (int i = 0; i < Frames; ++i) {
            const auto start = Time::now();
            running.Frame(true);
            const double seconds = SecondsSince(start);
            ours += seconds;
            worst = std::max(worst, seconds);
        }
        if (!GetService<PopupService>().IsAnyPopupOpen()) return state.SkipWithError("It didn't open");
        PlainLoop plain(engine::App::Stage().Quads(), WindowSize.x, WindowSize.y);
        const auto start = Time::now();
        for (int i = 0; i < Frames; ++i) plain.Frame();
        theirs += SecondsSince(start);
    }
    state.counters["frame_ms"] = ours / static_cast<double>(state.iterations()) / Frames * 1e3;
    state.counters["worst_ms"] = worst * 1e3;
    state.counters["ratio"] = ours / theirs;
}
BENCHMARK_CAPTURE(OpeningFrameByFrame, Pass, OpenPass)->Iterations(5);
BENCHMARK_CAPTURE(OpeningFrameByFrame, Wheel, OpenWheel)->Iterations(5);
BENCHMARK_CAPTURE(OpeningFrameByFrame, StarterPack, OpenStarterPack, "OfferShelves")->Iterations(5);
BENCHMARK_CAPTURE(OpeningFrameByFrame, Rush, OpenRush)->Iterations(5);
BENCHMARK_CAPTURE(OpeningFrameByFrame, Animals, OpenAnimals)->Iterations(5);
BENCHMARK_CAPTURE(OpeningFrameByFrame, Map, OpenMap)->Iterations(5);

}  // namespace
