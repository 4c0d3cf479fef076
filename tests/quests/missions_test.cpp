#include <boost/algorithm/string/case_conv.hpp>

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/Icons.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/StartedBoard.h"
#include "park/displays/StageMarkers.h"
#include "park/map/BiomeService.h"
#include "park/service/BeautifyService.h"
#include "quests/missions/CalendarMissionService.h"
#include "quests/missions/CutsceneToMissionMarker.h"
#include "quests/missions/PopupCalendarMission.h"
#include "quests/QuestService.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

CalendarMissionService& Missions() { return GetService<CalendarMissionService>(); }

int Has(const std::string& item) {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
}

struct MissionsTest : StartedBoard {
    MissionsTest() { TakeAllOff(); }

    /// Plays until the task is fulfilled. Of many merges only the last is a real one.
    void Fulfil(const CalendarMissionStepTask& task) {
        if (task.TakesItem()) return CreditItem(task.Item.ItemIdentifier, task.Needed() - task.Reached());
        if (task.BeautifyObject) return Build(task);
        const std::string& name = task.Statistic.StatisticName;
        if (name.starts_with("merge")) {
            const std::string line = name == "merge" ? "Plant" : name.substr(std::string("merge_").size());
            GetService<StatisticService>().SetStatistic(name, task.Needed() - 1);
            TakeAllOff();  // something may have come by chance
            Put(boost::to_lower_copy(line) + "_1", {1, 1});
            Put(boost::to_lower_copy(line) + "_1", {2, 1});
            Drag({1, 1}, {2, 1});
            game.Seconds(1);
        }
        for (int wishes = 0; !task.TaskFulfilled() && wishes < 12; ++wishes) DeliverSomething();
    }
    /// Builds what is missing, for nothing, in the place where the mission is marked.
    void Build(const CalendarMissionStepTask& task) {
        GameManager::Instance->StartGameState(GameState::Beautify);
        auto& biomes = GetService<BiomeService>();
        const BiomeType there = Missions().GetActiveCalendarMissionStep()->BiomeType;
        if (biomes.BiomeType() != there) biomes.StartBiomeChange(there);
        ASSERT_TRUE(game.Until([&] { return biomes.BiomeType() == there && !biomes.IsLoading(); }));
        game.Seconds(1);
        EXPECT_TRUE(game.TryFind("missionMarker"));
        auto& park = GetService<BeautifyService>();
        for (int level = task.Reached() + 2; level <= task.BeautifyObjectLevel; ++level) {
            park.UpgradeByQuests(task.BeautifyObject->Name(), level, true);
            ASSERT_TRUE(game.Until([&] { return !park.Beautifying(); }));
        }
        for (int popups = 0; popups < 3; ++popups) {  // the park's next level, looks to choose from
            game.Seconds(2.5);
            GetService<PopupService>().CloseAllPopup();
        }
        game.Seconds(1);
        Enter();
    }
    void DeliverSomething() {
        TakeAllOff();
        game.Seconds(1.1);  // until somebody has a new wish
        auto& quests = GetService<QuestService>();
        for (auto& quest : quests.GetAllCurrentQuests()) {
            for (auto& wish : quest->QuestObjectives)
                Put(wish.NeededItemId, Board().Grid().FreeCells().at(0));
            ASSERT_TRUE(quests.TryFinishQuest(quest));
        }
    }
    void Solve() {
        game.Tap("MissionCard");
        game.Seconds(1);
        game.Tap("solveButton");
        game.Seconds(1);
    }
};

TEST_F(MissionsTest, WhoMergesDeliversAndBuildsComesThroughAllOfThem) {
    GetService<StatisticService>().SetStatistic("merge", 20);  // on the way to the first wishes
    while (!Missions().GetActiveCalendarMissionStep()->ComingSoon) {
        auto& step = *Missions().GetActiveCalendarMissionStep();
        const std::string name = Missions().StepIdentifier();
        SCOPED_TRACE(name);
        auto& task = step.CalendarMissionStepTask;
        Fulfil(task);
        game.Seconds(0.1);
        ASSERT_TRUE(step.TasksFulfilled());

        std::map<std::string, int> expected;
        if (task.TakesItem())
            expected[task.Item.ItemIdentifier] = Has(task.Item.ItemIdentifier) - task.Needed();
        for (auto& reward : step.CalendarMissionRewards)
            expected[reward.ItemIdentifier] = Has(reward.ItemIdentifier) + reward.ItemAmount;
        Solve();
        const std::string next = Missions().StepIdentifier();
        ASSERT_NE(next, name);
        if (step.CalendarMissionRewardForeshadowing) RestartBoard();
        EXPECT_EQ(Missions().StepIdentifier(), next);
        for (auto& [item, amount] : expected) EXPECT_EQ(Has(item), amount) << item;
        EXPECT_EQ(GetService<StatisticService>().GetStatisticAmount(name), 1);

        TakeAllOff();
        if (game.TryFind("WaitingReward")) game.Tap("WaitingReward");
        game.Seconds(1);
    }
    EXPECT_EQ(Missions().StepIdentifier(), "calendarMission_6_0");
    EXPECT_FALSE(Missions().CompleteStep()) << "there is nothing to do yet";
    EXPECT_FALSE(game.TryFind("MissionCard"));
}

TEST_F(MissionsTest, WhatIsStillLockedLeadsToWhatComesFirst) {
    RestartWith("\"CalendarMissionStep\":0", "\"CalendarMissionStep\":6");
    game.Until([&] { return game.TryFind("buttonNext"); });
    auto& park = GetService<BeautifyService>();
    const auto& booth = *Missions().GetActiveCalendarMissionStep()->CalendarMissionStepTask.BeautifyObject;
    EXPECT_NE(&park.FirstOnTheWayTo(booth), &booth);
    for (auto* button : {"solveButton", "taskButton"}) {
        game.Tap("buttonNext");
        game.Seconds(1);
        EXPECT_EQ(game.Get<Text>("nextBuild/taskDescriptionText").Content(), "Next comes: Flower corner");
        game.Tap(button);
        game.Seconds(2);
        EXPECT_TRUE(GetService<StageMarkers>().IsInReach("Obstacle_Stump")) << button;
    }
}

struct LaterMissions : StartedBoard {
    LaterMissions() : StartedBoard("LaterMissions") {}
};

TEST_F(LaterMissions, TheEndOfAStepBuildsWhatIsPaidFor) {
    EXPECT_EQ(Missions().StepIdentifier(), "calendarMission_3_0");
    auto& park = GetService<BeautifyService>();
    EXPECT_EQ(park.VisualLevelOf("Fountain"), 2);
    game.Tap("MissionCard");
    game.Seconds(1);
    game.Tap("solveButton");
    game.Seconds(1);
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::Beautify);
    EXPECT_TRUE(park.Beautifying()) << "before the player's eyes";
    EXPECT_TRUE(game.Until([&] { return !park.Beautifying(); }));
    EXPECT_EQ(park.VisualLevelOf("Fountain"), 3);
    EXPECT_EQ(Missions().StepIdentifier(), "calendarMission_3_1");
}

TEST_F(MissionsTest, TheBarTellsOfRewardsAsFarAsTheyAreKnown) {
    auto& mission = const_cast<CalendarMissionData&>(*Missions().GetActiveCalendarMission());
    auto& steps = mission.CalendarMissionSteps;
    steps[1].CalendarMissionRewards.clear();
    steps[1].ComingSoon = steps[1].CalendarMissionRewardForeshadowing = true;
    steps[2].CalendarMissionRewardForeshadowingSprite =
        Icons::GetSpriteForItem(steps[0].CalendarMissionRewards[0]);
    game.Tap("buttonBeautify");
    game.Seconds(1);
    game.Tap("missionMarker");
    game.Seconds(1);
    std::vector<Sprite> shown;
    for (auto* picture : game.Find("progressBar").AllInChildren<Image>())
        if (picture->Name() == "rewardPicture") shown.push_back(picture->Sprite());
    EXPECT_EQ(shown, (std::vector<Sprite>{steps[2].CalendarMissionRewardForeshadowingSprite,
                                          Icons::GetSpriteForItem(steps[5].CalendarMissionRewards[0])}));
}

TEST_F(MissionsTest, TheCardGoesWhenItsCoinsAreSpent) {
    RestartWith("\"CalendarMissionStep\":0", "\"CalendarMissionStep\":4");
    Enter();
    EXPECT_FALSE(game.TryFind("MissionCard"));
    CreditItem("Coin", 50);
    game.Seconds(0.1);
    EXPECT_TRUE(game.TryFind("MissionCard"));
    GetService<InventoryService>().DecreaseInventoryItemStackable("Coin", 1);
    game.Seconds(0.1);
    EXPECT_FALSE(game.TryFind("MissionCard"));
    EXPECT_FALSE(Missions().CompleteStep());
    EXPECT_EQ(Has("Coin"), 49);

    GetService<PopupService>().OpenPopup<PopupCalendarMission>();
    game.Seconds(1);
    EXPECT_EQ(game.Get<Text>("taskAmountText").Content(), "49/50");
    GetService<InventoryService>().DecreaseInventoryItemStackable("Coin", 9);
    for (auto* shown : {"45/50", "50"}) {  // then it is what the button takes
        CreditItem("Coin", 5);             // somebody comes into the park
        game.Seconds(0.1);
        EXPECT_EQ(game.Get<Text>("taskAmountText").Content(), shown);
    }
}

TEST_F(MissionsTest, SavesMayKnowStepsThatThereAreNot) {
    struct Case {
        std::string Mission, Step, Expected;
    };
    std::string saved = "\"CalendarMissionIndex\":1,\"CalendarMissionStep\":0";
    for (auto& [mission, step, expected] :
         {Case{"1", "99", "calendarMission_2_0"}, Case{"2", "-3", "calendarMission_2_0"},
          Case{"6", "1", "calendarMission_7_0"}}) {
        const std::string changed =
            "\"CalendarMissionIndex\":" + mission + ",\"CalendarMissionStep\":" + step;
        RestartWith(saved, changed);
        EXPECT_EQ(Missions().StepIdentifier(), expected);
        saved = "\"CalendarMissionIndex\":" + expected.substr(16, 1) + ",\"CalendarMissionStep\":0";
    }
    // That was the last mission.
    EXPECT_EQ(Missions().GetActiveCalendarMissionStep(), nullptr);
    EXPECT_FALSE(Missions().CompleteStep());
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("missionMarker"));
    EXPECT_TRUE(game.Get<Image>("buttonNext/icon").Sprite()) << "the one who says so";
    GetService<PopupService>().OpenPopup<PopupCalendarMission>();
    game.Seconds(1);
    EXPECT_FALSE(game.Get<Button>("solveButton").Interactable());
    EXPECT_EQ(game.Get<Text>("progressBar/badge/calendar").Content(), "6");
    game.Tap("closeButton");
    game.Seconds(1);
    Enter();
    EXPECT_FALSE(game.TryFind("MissionCard"));
}

TEST_F(MissionsTest, TheMarkerInTheParkLeadsToTheBoardWhileSomethingIsMissing) {
    game.Tap("buttonBeautify");
    game.Seconds(1);
    const auto place = game.PlaceOf("missionMarker");
    game.Tap("missionMarker");
    game.Seconds(1);
    game.Tap("solveButton");
    game.Seconds(1);
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::MergeGrid);
    EXPECT_EQ(Missions().StepIdentifier(), "calendarMission_1_0");

    Fulfil(Missions().GetActiveCalendarMissionStep()->CalendarMissionStepTask);
    game.Tap("buttonBeautify");
    game.Seconds(1);
    game.Tap("missionMarker");
    game.Seconds(1);
    game.Tap("solveButton");
    game.Seconds(1);
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::Beautify);
    EXPECT_TRUE(game.TryFind("buttonMerge")) << "the screen is as it was";
    EXPECT_GT((game.PlaceOf("missionMarker") - place).Length(), 100) << "it marks the next step";

    auto& biomes = GetService<BiomeService>();
    biomes.OnBiomeStartedLoading.Raise({}, BiomeType::Starter);
    game.Seconds(1);
    EXPECT_FALSE(game.TryFind("missionMarker"));
    biomes.OnBiomeLoaded.Raise({}, BiomeType::Savannah);
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("missionMarker"));
}

TEST(MissionSceneTest, ShowsWhereTheMissionGoesOn) {
    Game game("Missions");
    game.Until(HasStarted);
    auto& scene = game.Get<CutsceneToMissionMarker>("lookThere");
    const auto playing = scene.StartRoutine(scene.StartCutscene({}));
    EXPECT_EQ(scene.CutsceneCameraPosition()->Position(), Missions().MarkerOfActiveStep()->Position());
    game.Seconds(0.9);
    EXPECT_TRUE(playing.Running());
    game.Seconds(0.3);
    EXPECT_TRUE(playing.Finished());
}

}  // namespace
