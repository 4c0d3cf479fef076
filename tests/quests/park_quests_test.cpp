#include "core/GameManager.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/scene/World.h"
#include "merge/StartedBoard.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "quests/QuestService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// An empty board, and a fountain whose second and third stage are paid for with three quests each.
struct ParkQuestsTest : StartedBoard {
    ParkQuestsTest() : StartedBoard("ParkQuests") { TakeAllOff(); }

    static BeautifyService& Park() { return GetService<BeautifyService>(); }
    static Shared<QuestSeriesSaveData> Series() {
        for (auto& series : GetService<QuestService>().ActiveQuestSeries())
            if (series->Type == QuestType::Beautify) return series;
        return nullptr;
    }
    /// "qs_TrialFountain_2 Active: Finished Active Active", and others behind it.
    static std::string Running() {
        std::string text;
        for (auto& series : GetService<QuestService>().ActiveQuestSeries()) {
            if (series->Type != QuestType::Beautify) continue;
            text +=
                (text.empty() ? "" : ", ") + series->Identifier + " " + NameOf(series->CurrentState) + ":";
            for (auto& quest : series->Quests) text += " " + NameOf(quest->CurrentState);
        }
        return text;
    }
    static std::string Wishes(std::size_t quest) {
        std::string text;
        for (auto& objective : Series()->Quests.at(quest)->QuestObjectives)
            text += objective.NeededItemId + " " + std::to_string(objective.ActualAmount) + "/" +
                    std::to_string(objective.NeededAmount) + " ";
        return text;
    }
    static void Deliver(std::size_t number) {
        const auto quest = Series()->Quests.at(number);
        for (auto& objective : quest->QuestObjectives)
            for (int i = 0; i < objective.NeededAmount; ++i)
                Put(objective.NeededItemId, Board().Grid().FreeCells().at(0));
        EXPECT_TRUE(GetService<QuestService>().TryFinishQuest(quest));
    }
    static void DeliverAll() {
        for (std::size_t i = 0; i < 3; ++i) Deliver(i);
    }
    /// Of what quests have brought for the park.
    static int Kept() {
        int kept = 0;
        for (auto* thing : {"plant_1", "plant_2", "plant_3", "wood_1"})
            kept += GetService<InventoryService>().GetInventoryItemStackableAmount(thing);
        return kept;
    }
    static int Count(const std::string& statistic) {
        return GetService<StatisticService>().GetStatisticAmount(statistic);
    }
};

TEST_F(ParkQuestsTest, WhatIsDeliveredBuildsAStage) {
    EXPECT_EQ(Running(), "qs_TrialFountain_2 Active: Active Active Inactive");
    EXPECT_FALSE(GetService<QuestService>().TryFinishQuest(Series()->Quests[0]));
    Put("plant_1", {1, 1});
    EXPECT_EQ(Wishes(0), "plant_1 1/2 ");
    TakeAllOff();

    const auto diamonds = [] {
        return GetService<InventoryService>().GetInventoryItemStackableAmount("Diamond");
    };
    const int before = diamonds();
    Deliver(0);
    EXPECT_EQ(diamonds(), before + 3) << "from who asked for it";
    RestartBoard();
    EXPECT_EQ(Running(), "qs_TrialFountain_2 Active: Finished Active Active");
    Deliver(2);
    EXPECT_EQ(Kept(), 3);
    EXPECT_FALSE(game.TryFind("exclamation"));
    Deliver(1);
    EXPECT_TRUE(game.TryFind("exclamation")) << "on the button to the park";
    EXPECT_EQ(Running(), "qs_TrialFountain_2 Complete: Finished Finished Finished");
    EXPECT_EQ(Kept(), 0) << "the stage is paid for";
    EXPECT_EQ(Count("f_qs_TrialFountain_2"), 1);

    RestartBoard();
    EXPECT_EQ(Running(), "qs_TrialFountain_2 Complete: Finished Finished Finished");
    game.Tap("finishable/buttonBeautify");
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::Beautify);
    game.Seconds(1);
    game.Tap("build");
    game.Seconds(5);
    EXPECT_TRUE(game.TryFind("basin/look"));
    EXPECT_EQ(Running(), "qs_TrialFountain_3 Active: Active Active Inactive") << "the next stage has opened";
    Restart();
    EXPECT_EQ(Running(), "qs_TrialFountain_3 Active: Active Active Inactive");
    EXPECT_EQ(Count("f_qs_TrialFountain_2"), 1);

    game.Seconds(1);
    for (auto place : {GameState::AlpacaRun, GameState::Beautify}) GetService<UIService>().ShowHUDs(place);
    EXPECT_TRUE(game.TryFind("buttonMerge/exclamation")) << "a race is not the board";
    for (auto* thing : {"plant_2", "plant_1"}) Put(thing, Board().Grid().FreeCells().at(0));
    game.Tap("BeautifyHUDQuestSeriesViewModel");
    game.Seconds(1);
    game.TapOn("PopupUpgradeBeautifyObject/button", 2);
    EXPECT_EQ(Running(), "qs_TrialFountain_3 Active: Finished Active Active")
        << "the second of two quick taps doesn't mean the next wish";
    game.Tap("PopupUpgradeBeautifyObject/closeButton");
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("step1/imageMarker") && game.TryFind("step3/imageMarker"));
    EXPECT_FALSE(game.TryFind("step2/imageMarker")) << "the current one bears no mark";
    Deliver(1);
    Deliver(2);  // in the park, where it is built at once
    game.Seconds(5);
    EXPECT_TRUE(game.TryFind("tulips/look"));
    EXPECT_EQ(Running(), "") << "the last stage is paid for with coins";
    GetService<InventoryService>().IncreaseInventoryItemStackable("Coin", 5000);
    EXPECT_TRUE(Park().Upgrade(*Park().FindObject("TrialFountain")->GetNextBeautifyObjectVisual()));
    for (auto* stage : {"TrialFountain_2", "TrialFountain_3", "TrialFountain_4"})
        EXPECT_NE(Logged.find("[Analytics] f_qs_" + std::string(stage) + "\n"), Logged.npos) << stage;
}

TEST_F(ParkQuestsTest, TheBoardSaysWhenTheParkWaitsForWhatLiesThere) {
    const std::string card = "BeautifyQuestSeriesFinishableViewModel";
    Put("plant_1", {1, 1});
    game.Seconds(2);
    EXPECT_FALSE(game.TryFind(card));
    Put("plant_1", {2, 1});
    game.Seconds(2);
    EXPECT_TRUE(game.TryFind(card + "/Figure_Jonas")) << "who asked for them";
    game.Tap(card + "/providerContainer");
    game.Seconds(1);
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::Beautify);
}

TEST_F(ParkQuestsTest, AStageIsPaidForWhenNothingElseIsBeingBuilt) {
    auto& house = App::World().Root().AddChild("house").Add<BeautifyObject>();
    Park().StartBuild(house);
    DeliverAll();
    EXPECT_EQ(Running(), "qs_TrialFountain_2 Complete: Finished Finished Finished");
    EXPECT_EQ(Kept(), 5);
    Park().EndBuild(house);
    EXPECT_EQ(Kept(), 0);
    game.Tap("finishable/buttonBeautify");
    game.Seconds(1);
    game.Tap("build");
    game.Seconds(5);

    Park().StartBuild(house);
    DeliverAll();
    EXPECT_EQ(Kept(), 2);
    RestartBoard();
    EXPECT_EQ(Kept(), 0) << "the game ended before the other build";
    EXPECT_EQ(Running(), "qs_TrialFountain_3 Complete: Finished Finished Finished");
}

/// What an older version of the game would have saved.
TEST_F(ParkQuestsTest, AnUpdateOfTheGameMayChangeWhatAStageTakes) {
    const struct {
        const char *What, *Saved, *By, *Then;
    } cases[] = {
        {"other things", "\"NeededItemId\":\"wood_1\"", "\"NeededItemId\":\"of_old\"",
         "qs_TrialFountain_2 Active: Finished Active Active"},
        {"a quest more", "\"Identifier\":\"q_TrialFountain_2_1\"", "\"Identifier\":\"q_TrialFountain_2_9\"",
         "qs_TrialFountain_2 Active: Active Active Active"},
        {"another stage", "\"qs_TrialFountain_2\":{", "\"qs_Gone_2\":{",
         "qs_TrialFountain_2 Active: Active Active Inactive"},
        {"a stage that opens earlier", "\"Started\":1", "\"Started\":1,\"TrialFountain\":1",
         "qs_TrialFountain_2 Active: Active Active Inactive, qs_TrialFountain_3 Active: Active Active "
         "Active"},
        {"a quest less", "\"NeededAmount\":2,\"ActualAmount\":0}],\"CurrentState\":1",
         "\"NeededAmount\":2,\"ActualAmount\":0}],\"CurrentState\":3",
         "qs_TrialFountain_2 Active: Finished Active Active, qs_TrialFountain_3 Active: Active Active "
         "Active"},
    };
    Deliver(0);
    for (auto& [what, saved, by, then] : cases) {
        SCOPED_TRACE(what);
        RestartWith(saved, by);
        EXPECT_EQ(Running(), then);
        EXPECT_EQ(Wishes(1), "wood_1 0/1 plant_2 0/1 ");
    }
    RestartWith("\"qs_TrialFountain_2\":{", "\"qs_TrialFountain_2\":null,\"qs_Gone_2\":{");
    EXPECT_EQ(Running().substr(0, 27), "qs_TrialFountain_2 Active: ");
}

}  // namespace
