#include <benchmark/benchmark.h>

#include "core/GameManager.h"
#include "engine/scene/Instantiate.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridHUD.h"
#include "RunningGame.h"
#include "trials/TrialHeaderEntries.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// Bringing the row above the board up to date may take 1 ms with 20 entries; the ratio stays below 1.
void RefreshingTheRow(benchmark::State& state) {
    constexpr int Entries = 20;
    RunningGame running("HeaderRow");
    auto& row = GetService<UIService>().Hud<MergeGridHUD>().HeaderWidget();
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    running.Frame();
    SceneObject& entries = *row.Object().Find("entries");
    SceneObject& card = *entries.Find("carpenter");
    auto& feature = GetService<TrialHeaderEntries>();
    for (int i = 4; i < Entries; ++i) Instantiate(card, feature.Object());
    row.NewRefresh();
    running.Frame();

    double seconds = 0;
    for (auto _ : state) {
        card.Need<TrialHeaderEntry>().WantsAttention ^= true;
        row.NewRefresh();
        auto start = Time::now();
        row.LateInFrame();
        seconds += SecondsSince(start);
        running.Frame();
    }
    state.counters["of_time_limit"] = seconds / static_cast<double>(state.iterations()) / 1e-3;
}
BENCHMARK(RefreshingTheRow)->Iterations(500);

}  // namespace
