#include "core/items/CreditItem.h"
#include "core/statistics/StatisticService.h"
#include "park/service/BeautifyService.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

struct ParkLevelTest : StartedGame {
    ParkLevelTest() : StartedGame("ParkBuilds") { game.Seconds(1); }

    static BeautifyService& Park() { return GetService<BeautifyService>(); }
    static int Price() { return Park().ActualBeautifyLevelData()->NeededItemAmount; }
};

TEST_F(ParkLevelTest, ALevelRisesOncePerPrice) {
    int offered = 0, raised = 0;
    Park().OnBeautifyLevelUpPossible.Add(&Park(), [&] { ++offered; });
    Park().OnBeautifyLevelUp.Add(&Park(), [&] { ++raised; });
    const int first = Price(), diamonds = Owned("Diamond");
    CreditItem("BeautifyXp", first - 1);
    EXPECT_EQ(offered, 0);
    EXPECT_FALSE(Park().LevelUp());
    CreditItem("BeautifyXp", 2);
    EXPECT_EQ(offered, 1);
    EXPECT_TRUE(Park().LevelUp());
    EXPECT_FALSE(Park().LevelUp());
    EXPECT_EQ(offered, 1) << "what is left is not enough for the next one";
    EXPECT_EQ(raised, 1);
    EXPECT_EQ(Owned("BeautifyXp"), 1);
    EXPECT_GT(Owned("Diamond"), diamonds);
    EXPECT_EQ(GetService<StatisticService>().GetStatisticAmount("BeautifyLevel"), 2);
    Restart();
    EXPECT_EQ(Park().BeautifyLevel(), 2);

    CreditItem("BeautifyXp", 2'000'000'000);
    while (Park().LevelUp()) {
    }
    EXPECT_EQ(Park().BeautifyLevel(), 20) << "there is none after the last one";
    const std::string level = "\"BeautifyObjectSaveData\"";
    RestartWith("\"BeautifyLevel\":20," + level, "\"BeautifyLevel\":21," + level);
    EXPECT_EQ(Park().ActualBeautifyLevelData()->BeautifyLevel, 20) << "another version had more";
    EXPECT_FALSE(Park().LevelUp());
}

struct WholeParkTest : StartedGame {};

TEST_F(WholeParkTest, WhoBuildsAllOfItGetsToTheLastLevelAndNeedNotBuyAnything) {
    auto& park = GetService<BeautifyService>();
    int missing = 0;
    for (auto& [number, level] : park.BeautifyLevelData())
        if (park.BeautifyLevelData().Contains(number + 1)) missing += level->NeededItemAmount;
    for (auto& [identifier, object] : park.BeautifyObjectData())
        for (auto& stage : object->BeautifyObjectVisualData)
            for (auto& reward : stage->BeautifyUpgradeRewards)
                if (!object->BeautifyObjectPreviewData && reward.ItemIdentifier == "BeautifyXp")
                    missing -= reward.ItemAmount;
    EXPECT_LE(missing, 0);
}

/// What a player has built before there were levels.
TEST_F(ParkLevelTest, WhatWasBuiltBeforeCountsOnce) {
    RestartWith("\"BeautifyLevel\":1,\"BeautifyObjectSaveData\":{", "\"BeautifyObjectSaveData\":{");
    EXPECT_EQ(Park().BeautifyLevel(), 1);
    EXPECT_EQ(Owned("BeautifyXp"), 0) << "nothing";
    CreditItem("BeautifyXp", 11);

    game.Quit();
    std::string save = SaveText();
    for (auto& [before, now] :
         {std::pair<std::string, std::string>{"\"BeautifyLevel\":1,\"BeautifyObjectSaveData\":{",
                                              "\"BeautifyObjectSaveData\":{"},
          {"\"Level\":1,\"VisualLevel\":1", "\"Level\":3,\"VisualLevel\":3"},
          {"\"Started\":1", "\"Started\":1,\"Obstacle_Stump\":1"}}) {
        ASSERT_NE(save.find(before), std::string::npos) << save;
        save.replace(save.find(before), before.size(), now);
    }
    engine::WriteFile(SaveFile(), save);
    Restart();
    EXPECT_EQ(Park().BeautifyLevel(), 2);
    EXPECT_EQ(Owned("BeautifyXp"), 1) << "two stages gave 5 each, and level 2 took 20";
    Restart();
    EXPECT_EQ(Park().BeautifyLevel(), 2);
}

}  // namespace
