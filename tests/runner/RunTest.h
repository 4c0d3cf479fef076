#pragma once

#include <gtest/gtest.h>

#include "runner/run/AlpacaRunHelper.h"
#include "runner/RunPlayer.h"
#include "support/Game.h"
#include "trials/StartsRun.h"

/// Plays a run by finger, and tells how many hearts that has cost.
std::int32_t PlayRun(Game& game, game::AlpacaRunHelper& run,
                     RunPlayer::Manner manner = RunPlayer::Manner::Careful);

/// Runs without the event, on ways that are the same each time.
struct RunTest : testing::Test {
    Game Phone{"Runner", "", 36};
    game::StartsRun& Start = Phone.Get<game::StartsRun>("run");

    RunTest() {
        EXPECT_TRUE(Phone.Until([&] { return Start.HasRun(); }, 20));
    }

    game::AlpacaRunHelper& Begin(std::int32_t way) {
        Start.Seed = way;
        Start.Begin();
        Phone.Frames(3);  // the last place goes first
        return Start.Run();
    }
};
