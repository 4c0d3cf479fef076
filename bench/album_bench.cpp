#include <benchmark/benchmark.h>

#include "engine/ui/ScrollView.h"
#include "FullRace.h"
#include "runner/window/PopupAlpacaRun.h"
#include "ui/widgets/TabButton.h"

using namespace game;

namespace {

/// The race's album, in which everything is found, may take 10 ms to show itself, and a frame in which the
/// player scrolls through it 0.3 ms longer than at rest. Both besides drawing; the ratios stay below 1.
void TheFullAlbum(benchmark::State& state) {
    FullRace running;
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
