#include <benchmark/benchmark.h>

#include "engine/content/Content.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "events/spin/slots/SlotMachineReelComponent.h"
#include "RunningGame.h"

using namespace game;

namespace {

/// Besides drawing, a frame in which three reels turn may take 0.1 ms longer than others; the ratio stays
/// below 1.
void TurningReels(benchmark::State& state) {
    RunningGame running;
    const auto prefab = App::Content().GetPrefab<SlotMachineReelComponent>("SlotReel");
    std::vector<Ref<SlotMachineReelComponent>> reels;
    while (reels.size() < 3) {
        reels.emplace_back(Instantiate(prefab, App::World().Root()));
        reels.back()->Setup(std::vector<Sprite>(8));
    }
    double seconds = 0;
    for (auto _ : state) {
        for (auto& reel : reels)
            if (!reel->IsSpinning()) reel->Spin(3, false);
        auto start = Time::now();
        for (auto& reel : reels) reel->EveryFrame();
        seconds += SecondsSince(start);
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 0.1e-3;
}
BENCHMARK(TurningReels);

}  // namespace
