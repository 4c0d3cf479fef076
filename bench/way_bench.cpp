#include "AgainstPlainLoop.h"

using namespace engine;

namespace {

/// A way ahead in perspective, as large as a desktop window: 150 things and 250 pieces of ground, all of
/// which come nearer in each frame. `ratio` stays below 0.7.
void AWayAheadAgainstPlainLoop(benchmark::State& state) {
    RunningGame game("WayAhead", WindowSize);
    game.Settle();
    for (int i = 0; i < 600; ++i) game.Frame(true);
    CompareWithPlainLoop(state, WindowSize, [&] { game.Frame(true); });
}
BENCHMARK(AWayAheadAgainstPlainLoop)->MinWarmUpTime(0.2)->MinTime(2);

}  // namespace
