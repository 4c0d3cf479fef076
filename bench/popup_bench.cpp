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
    auto frame = [&] {
        running.Now = running.Now + TimeSpan::FromSeconds(1.0 / 60);
        running.App.Frame(1.0f / 60, running.Now, false);
    };
    double seconds = 0;
    for (auto _ : state) {
        auto start = Time::now();
        auto& popup = GetService<PopupService>().OpenPopup<PopupStandard>(
            {.TextTitle = "Well done!",
             .TextDescription = "The elephants carry the lanterns, and the giraffes hang them up."});
        frame();
        App::Stage().Draw();
        seconds += SecondsSince(start);
        popup.CloseAtOnce();
        frame();
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 4e-3;
}
BENCHMARK(OpeningAPopup);

}  // namespace
