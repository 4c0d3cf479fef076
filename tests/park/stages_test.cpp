#include "core/GameManager.h"
#include "core/items/InventoryService.h"
#include "core/save/SaveService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Random.h"
#include "engine/draw/TileMap.h"
#include "merge/StartedBoard.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "quests/QuestService.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// A carousel and a house for coins, and a path that comes by itself after them. The player has 100 coins.
struct StagesTest : StartedGame {
    explicit StagesTest(const char* scene = "ParkBuilds") : StartedGame(scene) { game.Seconds(1); }

    static BeautifyService& Park() { return GetService<BeautifyService>(); }
    static int Built(const char* object) { return GetService<StatisticService>().GetStatisticAmount(object); }
    static bool Buy(const char* object) {
        auto* found = Park().FindObject(object);
        auto* stage = found ? found->GetNextBeautifyObjectVisual() : nullptr;
        return stage && Park().Upgrade(*stage);
    }
    static void Build(const char* object) {
        if (auto* found = Park().FindObject(object)) Park().Finish(*found);
    }
    void WaitForBuilds() { game.Seconds(8); }
    void Travel(BiomeType biome) {
        GetService<BiomeService>().StartBiomeChange(biome);
        game.Until([&] {
            return !GetService<BiomeService>().IsLoading() && GetService<BiomeService>().BiomeType() == biome;
        });
        game.Seconds(1);
    }
    static bool TileAt(const SceneObject& ground, Vector2Int cell, const char* letter) {
        auto& tiles = ground.Need<TileMap>();
        return tiles.Tile(cell) == tiles.TileFor(letter, cell);
    }
};

TEST_F(StagesTest, WhatIsBuiltStandsThereForGood) {
    EXPECT_TRUE(game.TryFind("weeds/look"));
    EXPECT_TRUE(Buy("TrialCarousel"));
    EXPECT_EQ(Owned("Coin"), 80);
    EXPECT_FALSE(Buy("TrialHouse")) << "one after another";
    EXPECT_TRUE(GetService<UIService>().GetActiveCanvasNames().empty());
    EXPECT_EQ(Built("TrialCarousel"), 0);
    WaitForBuilds();

    for (bool isRestarted : {false, true}) {
        SCOPED_TRACE(isRestarted);
        EXPECT_TRUE(game.TryFind("tent/look"));
        EXPECT_FALSE(game.TryFind("weeds/look") || game.TryFind("parkWorld/bush"));
        EXPECT_TRUE(TileAt(game.Find("parkWorld/ground"), {-2, -1}, "p"));
        EXPECT_TRUE(TileAt(game.Find("parkWorld/ground"), {1, 6}, "p")) << "the path has come by itself";
        EXPECT_TRUE(TileAt(game.Find("parkWorld/ground"), {1, 7}, "g"));
        EXPECT_TRUE(TileAt(game.Find("parkWorld/ground"), {1, 29}, "p"));
        EXPECT_FALSE(game.Get<TileMap>("parkWorld/ground").Tile({1, 30})) << "there is no ground";
        EXPECT_EQ(Built("TrialCarousel"), 1);
        EXPECT_EQ(Built("TrialPath"), 1);
        EXPECT_EQ(Owned("BeautifyXp"), 5);
        EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
        if (!isRestarted) Restart(), game.Seconds(1);
    }
}

TEST_F(StagesTest, WhatHadMoreStagesBeforeAnUpdateStillStandsThere) {
    EXPECT_TRUE(Buy("TrialHouse"));
    WaitForBuilds();
    RestartWith("\"VisualLevel\":2", "\"VisualLevel\":3");
    EXPECT_TRUE(game.TryFind("walls/look"));
}

TEST_F(StagesTest, OnlyTheNextStageIsSoldAndOnlyForItsWholePrice) {
    auto& house = *Park().FindObject("TrialHouse");
    auto& carousel = *Park().FindObject("TrialCarousel");
    EXPECT_FALSE(Park().Upgrade(*carousel.BeautifyObjectVisuals()[2])) << "the one before it comes first";
    EXPECT_FALSE(Park().Finish(house)) << "nobody has paid for it";
    GetService<InventoryService>().DecreaseInventoryItemStackable("Coin", 45);
    EXPECT_TRUE(Buy("TrialCarousel"));
    WaitForBuilds();
    EXPECT_EQ(Owned("Coin"), 35);
    EXPECT_FALSE(Buy("TrialCarousel")) << "30 and 10";
    EXPECT_EQ(Owned("Coin"), 35);
    EXPECT_TRUE(Buy("TrialHouse"));
}

/// Whatever happens while a stage is being built: in the end it is paid for, built and rewarded once.
TEST_F(StagesTest, ABuildSurvivesWhateverHappensMeanwhile) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"the game ends", [&] { Restart(); }},
        {"the player goes to the board",
         [&] {
             GameManager::Instance->StartGameState(GameState::MergeGrid);
             game.Seconds(5);
             GameManager::Instance->StartGameState(GameState::Beautify);
         }},
        {"the player travels", [&] { Travel(BiomeType::Starter), Travel(BiomeType::Forest); }},
        {"it is asked for again", [&] { Build("TrialCarousel"), Build("TrialHouse"); }},
        {"much is counted",
         [] {
             for (int i = 0; i < 10; ++i) GetService<StatisticService>().IncreaseStatistic("merge", 1);
         }},
    };
    for (auto& [what, happens] : cases) {
        for (double after : {0.1, 1.0, 2.5}) {
            SCOPED_TRACE(what + std::string(" after ") + std::to_string(after));
            ASSERT_TRUE(Buy("TrialCarousel"));
            game.Seconds(after);
            happens();
            EXPECT_EQ(Owned("Coin"), 80);
            WaitForBuilds();
            EXPECT_FALSE(Park().Beautifying());
            Build("TrialCarousel");
            WaitForBuilds();
            EXPECT_EQ(Owned("Coin"), 80);
            EXPECT_EQ(Owned("BeautifyXp"), 5);
            EXPECT_EQ(Built("TrialCarousel"), 1);
            EXPECT_EQ(Built("TrialPath"), 1);
            EXPECT_TRUE(game.TryFind("tent/look"));
            EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
            EXPECT_TRUE(GetService<InputService>().InputAllowed() && GetService<PopupGate>().IsOpen());
            game.Quit();
            std::filesystem::remove(SaveFile());
            Restart();
            game.Seconds(1);
        }
    }
    EXPECT_EQ(Logged.find("[Finally]"), std::string::npos) << Logged;
}

TEST_F(StagesTest, WhatQuestsBringForAnotherPlaceIsPaidOnArrival) {
    Travel(BiomeType::Starter);
    for (auto& series : GetService<QuestService>().ActiveQuestSeries()) {
        if (series->Identifier != "qs_TrialWell_2") continue;
        StartedBoard::TakeAllOff();
        StartedBoard::Put("plant_1", {1, 1});
        EXPECT_TRUE(GetService<QuestService>().TryFinishQuest(series->Quests[0]));
    }
    EXPECT_EQ(Owned("plant_1"), 1);
    Travel(BiomeType::Forest);
    EXPECT_EQ(Owned("plant_1"), 0);
    EXPECT_FALSE(Park().Beautifying()) << "the player has only just arrived";
    Build("TrialWell");
    WaitForBuilds();
    EXPECT_TRUE(game.TryFind("basin/look"));
}

/// A player who does everything at once, and never waits.
TEST_F(StagesTest, NothingIsPaidForOrGivenTwice) {
    Random chance;
    chance.Seed(1);
    const std::function<void()> steps[] = {
        [] { Buy("TrialCarousel"); },
        [] { Buy("TrialHouse"); },
        [] { Build("TrialCarousel"); },
        [] { Build("TrialHouse"); },
        [] { GetService<StatisticService>().IncreaseStatistic("merge", 1); },
        [] { GetService<SaveService>().ExternalSave(); },
        [] { GameManager::Instance->StartGameState(GameState::MergeGrid); },
        [] { GameManager::Instance->StartGameState(GameState::Beautify); },
        [] { GetService<BiomeService>().StartBiomeChange(BiomeType::Starter); },
        [] { GetService<BiomeService>().StartBiomeChange(BiomeType::Forest); },
        [&] {
            if (chance.Index(4) == 0) Restart();
        },
    };
    for (int round = 0; round < 6; ++round) {
        SCOPED_TRACE(round);
        for (int i = 0; i < 60; ++i) {
            steps[chance.Index(std::size(steps))]();
            game.Frames(chance.Between(0, 60));
        }
        GameManager::Instance->StartGameState(GameState::Beautify);
        game.Seconds(3);
        Travel(BiomeType::Forest);
        for (int i = 0; i < 3; ++i) {
            Buy("TrialCarousel") || Buy("TrialHouse");
            WaitForBuilds();
            Build("TrialCarousel");
            WaitForBuilds();
            Build("TrialHouse");
            WaitForBuilds();
        }
        EXPECT_EQ(Owned("Coin"), 100 - 20 - 40 - 30);
        EXPECT_EQ(Owned("BeautifyXp"), 15);
        EXPECT_EQ(Built("TrialCarousel"), 2);
        EXPECT_EQ(Built("TrialHouse"), 1);
        EXPECT_EQ(Built("TrialPath"), 2);
        EXPECT_FALSE(Park().Beautifying());
        GetService<PopupService>().CloseAllPopup();  // that of the next level
        game.Seconds(1);
        EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
        EXPECT_TRUE(GetService<InputService>().InputAllowed() && GetService<PopupGate>().IsOpen());
        game.Quit();
        std::filesystem::remove(SaveFile());
        Restart();
        game.Seconds(1);
    }
}

/// The real park, where the gate is still closed.
struct OwnWaysTest : StagesTest {
    OwnWaysTest() : StagesTest("Practised") {}
};

TEST_F(OwnWaysTest, AGateSwingsOpenAndStaysSo) {
    auto& gate = Park().FindObject("Gate")->Object();
    auto& wing = *gate.Find("stage2")->Find("leftWing");
    Park().UpgradeByQuests("Gate", 2, true);
    float widest = 0;
    EXPECT_TRUE(game.Until([&] {
        if (wing.ActiveInHierarchy()) widest = std::max(widest, wing.LocalScale().x);
        return Built("Gate") == 1;
    }));
    EXPECT_GT(widest, 2) << "it was closed at first";
    EXPECT_FLOAT_EQ(wing.LocalScale().x, 1);
    Restart();
    game.Seconds(1);
    EXPECT_FLOAT_EQ(game.Find("Gate/leftWing").LocalScale().x, 1);
}

struct RepairsTest : StagesTest {
    RepairsTest() : StagesTest("ParkRepairs") {}
};

TEST_F(RepairsTest, AnUpdateMayHaveAnObjectBuiltAnewOnce) {
    for (auto* object : {"TrialHouse", "TrialCarousel"}) {
        EXPECT_TRUE(Buy(object));
        WaitForBuilds();
    }
    Travel(BiomeType::Starter);
    Travel(BiomeType::Forest);
    EXPECT_TRUE(game.TryFind("walls/look")) << "built since the update";
    Restart();
    EXPECT_TRUE(game.TryFind("meadow/look") && game.TryFind("tent/look"));
    EXPECT_EQ(Built("TrialHouse"), 0);
}

}  // namespace
