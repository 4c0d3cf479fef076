#include <cstdlib>
#include <new>
#include <tuple>

#include "AgainstPlainLoop.h"
#include "engine/scene/World.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"
#include "runner/run/TrackGenerator.h"
#include "trials/StartsRun.h"

using namespace engine;
using namespace game;

namespace {

std::size_t allocations = 0;

}  // namespace

void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

/// A run with all boosters, of a runner who sees obstacles in time, again and again.
struct EndlessRun {
    RunningGame Game;
    StartsRun& Start;

    explicit EndlessRun(Vector2Int size)
        : Game("Runner", size), Start(App::World().Root().Find("run")->Need<StartsRun>()) {
        Start.Level = 6;
        Start.FirstMetre = 190;
        Start.Boosters = {BoosterItem::Scanner, BoosterItem::Firefly, BoosterItem::Health};
        Begin();
    }
    void Begin() {
        Start.Begin();
        do Game.Frame();
        while (!Start.HasRun() || !Start.Run().IsGameRunning());
    }
    /// Leads it to where there is most room.
    void Steer() {
        if (!Start.Run().IsGameRunning()) Begin();
        auto& runner = Start.Run().Player();
        float best = 0, most = -1;
        for (float aside = -3; aside <= 3; aside += 0.5f) {
            const Vector3 ahead{runner.Position().x + aside, 0, runner.Position().z + 3};
            const float room = std::min(2.0f, Start.Run().Track().FreeAround(ahead, false)) -
                               0.1f * std::abs(aside - runner.Aside());
            if (room > most) best = aside, most = room;
        }
        runner.MoveAside(runner.Aside() + std::clamp(best - runner.Aside(), -0.2f, 0.2f));
    }
    /// What it has told the player so far, and which section it has left last.
    auto Told() const {
        auto& runner = Start.Run().Player();
        return std::tuple(runner.PlayerDistance(), runner.PlayerItemCount(), runner.PlayerHealth(),
                          Start.Run().Track().CurrentSections().front().Get());
    }
};

/// What a run costs besides drawing: `frame_us` stays below 1000. `allocating` is the share of frames that
/// take memory although nothing is told to the player and no section is laid. That is about one in 300, in
/// which something drops from a tree, or a movement plays for the first time.
void ARunBesidesDrawing(benchmark::State& state) {
    constexpr int Notice = 120;  // frames for which some words stay
    EndlessRun run({36, 78});
    double seconds = 0;
    int frames = 0, quiet = 0, allocating = 0, lastNotice = 0;
    for (auto _ : state) {
        run.Steer();
        const auto told = run.Told();
        const std::size_t before = allocations;
        const auto start = Time::now();
        run.Game.Frame();
        seconds += SecondsSince(start);
        const std::size_t taken = allocations - before;
        ++frames;
        const auto now = run.Told();
        if (std::get<1>(now) != std::get<1>(told) || std::get<2>(now) != std::get<2>(told))
            lastNotice = frames;
        if (now != told || frames < lastNotice + Notice) continue;
        ++quiet;
        if (taken > 0) ++allocating;
    }
    state.counters["frame_us"] = seconds / frames * 1e6;
    state.counters["allocating"] = static_cast<double>(allocating) / quiet;
}
BENCHMARK(ARunBesidesDrawing)->MinWarmUpTime(0.2)->MinTime(1);

/// The same, as large as a desktop window, from where the fog rises on. `ratio` stays below 0.7.
void ARunAgainstPlainLoop(benchmark::State& state) {
    constexpr Vector2Int WindowSize{540, 1170};
    EndlessRun run(WindowSize);
    for (int i = 0; i < 300; ++i) run.Steer(), run.Game.Frame(true);
    CompareWithPlainLoop(state, WindowSize, [&] {
        run.Steer();
        run.Game.Frame(true);
    });
}
BENCHMARK(ARunAgainstPlainLoop)->MinWarmUpTime(0.2)->MinTime(2);

}  // namespace
