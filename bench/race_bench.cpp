#include <benchmark/benchmark.h>

#include "engine/draw/Stage.h"
#include "FullRace.h"
#include "runner/window/PopupAlpacaRun.h"

using namespace game;

namespace {

/// From the tap to the first picture of the window may take 10 ms, also for who has found everything; the
/// ratio stays below 1.
void OpeningTheRace(benchmark::State& state) {
    FullRace running;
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

}  // namespace
