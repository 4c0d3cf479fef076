#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/draw/Stage.h"
#include "engine/paint/Atlas.h"
#include "engine/scene/World.h"
#include "RunningGame.h"
#include "trials/TrialDisplay.h"
#include "ui/display/DisplayService.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"

using namespace game;

namespace {

/// Thirty things that move all the time.
class BusyWorld {
 public:
    BusyWorld() {
        _running.Settle();
        SceneObject& world = *Ref<SceneObject>(App::World().Root().Find("world"));
        for (int i = 0; i < 30; ++i) Things.emplace_back(world.AddChild("thing"));
    }
    /// How long a frame takes, as half of them do.
    double Frame() {
        std::vector<double> seconds(61);
        for (double& frame : seconds) {
            for (std::size_t i = 0; i < Things.size(); ++i) {
                const float angle = 0.02f * static_cast<float>(++_moves) + static_cast<float>(i);
                Things[i]->SetPosition({3 * std::cos(angle), 6 * std::sin(angle)});
            }
            auto start = Time::now();
            _running.Frame();
            App::Stage().Draw();
            frame = SecondsSince(start);
        }
        std::nth_element(seconds.begin(), seconds.begin() + 30, seconds.end());
        return seconds[30];
    }

 private:
    RunningGame _running{"Displays"};
    int _moves = 0;

 public:
    std::vector<Ref<SceneObject>> Things;
};

/// Fifty icons in flight, thirty markers that follow what moves, and two popups may add 1 ms to a frame; the
/// ratio stays below 1.
void AFrameWithEverything(benchmark::State& state) {
    BusyWorld world;
    const double before = world.Frame();
    for (auto& thing : world.Things) {
        GetService<DisplayService>().InitDisplay<TrialDisplay>({.DisplayTarget = thing},
                                                               {.Icon = App::Atlas().Find("UI/Heart")});
    }
    for (int i = 0; i < 50; ++i) {
        GetService<EffectService>().StartCanvasEffect<FlyingSparkleEffect>(
            "FlyingIconEffect", {.StartPosition = {1, -8}, .TargetPosition = {7, -2}, .Duration = 10'000});
    }
    for (int i = 0; i < 2; ++i) {
        GetService<PopupService>().OpenPopup<PopupStandard>(
            {.TextTitle = "Well done!", .TextDescription = "The giraffes hang up the lanterns."});
    }
    world.Frame();
    double seconds = 0;
    for (auto _ : state) seconds += world.Frame();
    state.counters["of_time_limit"] = (seconds / static_cast<double>(state.iterations()) - before) / 1e-3;
}
BENCHMARK(AFrameWithEverything);

}  // namespace
