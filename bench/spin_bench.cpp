#include <benchmark/benchmark.h>

#include "core/items/CreditItem.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "RunningGame.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

using namespace game;

namespace {

/// It comes to town, and is open.
void Open(RunningGame& running, const char* identifier) {
    running.Settle();
    GetService<EventSwitches>().Offer(identifier);
    running.Settle();
    GetService<PopupService>().CloseAllPopup();
    running.Settle();
}

/// A frame in which the wheel or three reels turn may take 0.1 ms longer than one in which they stand; the
/// ratio stays below 1. The picture is so small that most of it is putting it together.
void ATurningMachine(benchmark::State& state, const char* identifier, const char* button) {
    RunningGame running("Events");
    Open(running, identifier);
    double turning = 0, standing = 0;
    for (auto _ : state) {
        constexpr int Frames = 25, AllTurn = 62;
        CreditItem("ExtraTurn", 1);
        auto* start = App::World().Root().Find(button);
        if (!start || !start->ActiveInHierarchy()) return state.SkipWithError("The machine isn't ready");
        standing += running.SecondsOfFrames(Frames, true);
        start->Need<Button>().Press({});
        start->Need<Button>().Release({}, true);
        running.SecondsOfFrames(AllTurn);
        turning += running.SecondsOfFrames(Frames, true);
        running.Settle();
        for (auto* prize : App::World().Root().AllInChildren<PopupEventReward>()) prize->Close();
        running.Settle();
    }
    state.counters["of_time_limit"] = (turning - standing) / static_cast<double>(state.iterations()) / 0.1e-3;
}
BENCHMARK_CAPTURE(ATurningMachine, Wheel, "WheelOfFortune", "spinBtn")->Iterations(20);
BENCHMARK_CAPTURE(ATurningMachine, Reels, "SlotMachine", "autoSpinBtn")->Iterations(20);

}  // namespace
