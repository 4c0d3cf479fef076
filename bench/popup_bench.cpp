#include <benchmark/benchmark.h>

#include "core/services/GetService.h"
#include "engine/draw/Stage.h"
#include "RunningGame.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"

using namespace game;

namespace {

/// From the request to the first picture with the popup in it may take 4 ms, a quarter of a frame; the ratio
/// stays below 1.
void OpeningAPopup(benchmark::State& state) {
    RunningGame running;
    running.Settle();
    double seconds = 0;
    for (auto _ : state) {
        auto start = Time::now();
        auto& popup = GetService<PopupService>().OpenPopup<PopupStandard>(
            {.TextTitle = "Well done!",
             .TextDescription = "The elephants carry the lanterns, and the giraffes hang them up."});
        running.Frame();
        App::Stage().Draw();
        seconds += SecondsSince(start);
        popup.CloseAtOnce();
        running.Frame();
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 4e-3;
}
BENCHMARK(OpeningAPopup);

}  // namespace
