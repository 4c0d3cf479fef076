#include "quests/tutorial/TutorialService.h"

#include <sstream>

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/scene/Area.h"
#include "engine/ui/Group.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/StartedBoard.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "quests/tutorial/TutorialStepTemplate.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"

using namespace game;

namespace {

/// A new player, who begins in the park.
struct Tutorials : StartedGame {
    explicit Tutorials(std::string scene = "Tutorials") : StartedGame(std::move(scene)) { game.Seconds(1); }

    static TutorialService& Service() { return GetService<TutorialService>(); }
    static std::string Active() {
        return Service().TutorialCurrentlyActive() ? Service().ActiveTutorial()->TutorialId() : "";
    }
    static void Count(const std::string& statistic, int amount) {
        GetService<StatisticService>().SetStatistic(statistic, amount);
    }
    static bool IsOver(const std::string& tutorial) {
        return GetService<StatisticService>().GetStatisticAmount("finished_" + tutorial) == 1;
    }
    /// What the hand leads over.
    static TutorialTargets PointedAt() {
        if (!Service().TutorialCurrentlyActive()) return {};
        for (auto* step : Service().ActiveTutorial()->TutorialSteps())
            if (!step->IsFinished() && !step->Shown().empty()) return step->Shown();
        return {};
    }
    SceneObject* Hand() const {
        auto* hand = game.TryFind("MergeTutorialPointerDisplay");
        return hand ? hand : game.TryFind("BeautifyTutorialPointerDisplay");
    }
    bool IsBubbleSeen() const { return game.TryFind("tutorialSpeechBubble") != nullptr; }

    /// Waits for the hand, and does what it shows.
    void Follow() {
        ASSERT_TRUE(game.Until([&] { return !PointedAt().empty() && Hand(); }, 5)) << Active();
        game.Seconds(0.6);
        const auto targets = PointedAt();
        ASSERT_FALSE(targets.empty());
        EXPECT_TRUE(Hand());
        for (auto& target : targets)
            EXPECT_FALSE(IsBubbleSeen() &&
                         game.Get<Area>("tutorialSpeechBubble").Contains(target->Position()))
                << Active() << " covers " << target->Name();
        if (targets.size() == 1) return game.Tap(*targets[0]);
        game.Drag(*targets[0], *targets[1]);
    }
    void FollowUntilOver(const std::string& tutorial) {
        SCOPED_TRACE(tutorial);
        for (int i = 0; i < 12 && !IsOver(tutorial) && !HasFatalFailure(); ++i) {
            Follow();
            game.Seconds(0.5);
        }
        EXPECT_TRUE(IsOver(tutorial));
    }
    void Enter() {
        FollowUntilOver("tutorial_welcome");
        ASSERT_EQ(Active(), "tutorial_merge");
    }
    /// Until four cells are left.
    static void FillBoard() {
        auto& board = StartedBoard::Board();
        while (board.Grid().FreeCells().size() > 4)
            board.SpawnMergeObject(StartedBoard::Kind("wood_1"), MergeObjectState::Free);
    }
    /// As the missions give it.
    void Reward(const std::string& source, const std::string& statistic) {
        CreditItem("merge_reward_" + source, 1);
        Count(statistic, 1);
    }
};

TEST_F(Tutorials, WhoeverFollowsTheHandLearnsEverything) {
    Enter();
    FollowUntilOver("tutorial_merge");
    EXPECT_EQ(Active(), "tutorial_delivery") << "it was due before, and has waited";
    FollowUntilOver("tutorial_delivery");
    game.Seconds(0.5);
    game.Tap("solveButton");
    game.Seconds(1);
    auto& statistics = GetService<StatisticService>().Statistics();
    EXPECT_TRUE(statistics.Contains("PreCoin_CoinQuest_Pre_1") && statistics.Contains("calendarMission_1_0"));
    FollowUntilOver("tutorial_topark");
    FollowUntilOver("tutorial_build");
    game.Tap("PopupUpgradeBeautifyObject/button");
    ASSERT_TRUE(game.Until([&] { return statistics.Contains("Obstacle_Stump"); }));
    game.Seconds(2);
    game.Tap("buttonMerge");
    game.Seconds(1);

    Reward("source_toolglove_2", "calendarMission_1_2");
    FollowUntilOver("tutorial_placegridobject");
    EXPECT_TRUE(statistics.Contains("glove_1_seen")) << "the new source has given its first thing";
    game.Seconds(0.5);
    EXPECT_FALSE(IsBubbleSeen()) << "all is said, and it would cover the bar";
    Reward("source_love_2", "calendarMission_1_5");
    Follow();
    game.Seconds(1);
    EXPECT_EQ(Active(), "tutorial_placeanothernewsource");
    EXPECT_FALSE(Hand()) << "the player knows it by now";
    for (auto& source : StartedBoard::Board().Grid().All<SourceMergeObject>())
        StartedBoard::Board().TrySpawnMergeObject(source);
    game.Seconds(1);
    EXPECT_EQ(Active(), "");
    EXPECT_FALSE(IsBubbleSeen());

    Count("merge", 40);
    game.Seconds(0.5);
    EXPECT_EQ(Active(), "") << "there is room enough";
    FillBoard();
    FollowUntilOver("tutorial_storage");
    EXPECT_FALSE(GetService<MergeInventoryService>().GetMergeInventorySlots()[0]->IsEmpty());
}

TEST_F(Tutorials, WordsComeWithWhatTheyAreAboutAndMakeRoomForTheBar) {
    Enter();
    FollowUntilOver("tutorial_merge");
    Follow();
    ASSERT_TRUE(game.Until([&] { return !IsBubbleSeen(); })) << "the card of the mission is on its way";
    ASSERT_TRUE(game.Until([&] { return IsBubbleSeen(); }));
    EXPECT_TRUE(game.TryFind("MissionCard"));
    FollowUntilOver("tutorial_delivery");
    game.Seconds(0.5);
    game.Tap("solveButton");
    ASSERT_TRUE(game.Until([&] { return Active() == "tutorial_topark" && IsBubbleSeen(); }));
    auto readBar = [&] {
        game.Tap(StartedBoard::PlaceOf({6, 5}));
        game.Seconds(0.5);
    };
    readBar();
    EXPECT_TRUE(IsBubbleSeen()) << "nobody reads that fast";
    game.Seconds(4);
    readBar();
    EXPECT_FALSE(IsBubbleSeen());
    EXPECT_TRUE(game.Until([&] { return Hand() != nullptr; }, 1));
}

TEST_F(Tutorials, WhoeverPlaysOnKnowsTheRestWhereNoHandShowsIt) {
    Count("merge", 300);
    game.Tap("buttonMerge");
    game.Seconds(1);
    Reward("source_love_2", "calendarMission_1_5");
    Follow();
    game.Seconds(5);
    EXPECT_EQ(Active(), "tutorial_placeanothernewsource");
    game.Tap(StartedBoard::PlaceOf({6, 5}));
    game.Seconds(0.5);
    EXPECT_EQ(Active(), "") << "nothing of it is seen";
}

TEST_F(Tutorials, TheLightStaysOnUntilTheFirstCoinsHaveLanded) {
    Enter();
    FollowUntilOver("tutorial_merge");
    Follow();
    auto fly = [&] { return game.TryFind("FlyingIconEffect_V4") != nullptr; };
    ASSERT_TRUE(game.Until(fly));
    EXPECT_FALSE(Hand());
    EXPECT_TRUE(game.Until([&] { return Hand() != nullptr; }, 5));
    EXPECT_FALSE(fly());
}

TEST_F(Tutorials, ATapOnTheWordsReachesNoButtonBelowThem) {
    Enter();
    FollowUntilOver("tutorial_merge");
    game.Seconds(1);
    game.Tap(game.PlaceOf("buttonSell"));
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("buttonSubmit")) << "the first thing that somebody wants is still there";
}

TEST_F(Tutorials, WhoeverRunsAheadIsLedOnFromThere) {
    Enter();
    Follow();
    game.Seconds(0.5);
    Follow();
    game.Seconds(0.5);
    EXPECT_TRUE(IsBubbleSeen()) << "of the basket, which the player leaves alone";
    Count("merge", 4);
    Count("Grass_Plant_lvl_5", 1);
    game.Seconds(0.5);
    EXPECT_EQ(Active(), "tutorial_delivery");
    Count("calendarMission_1_0", 1);
    game.Seconds(0.5);
    EXPECT_EQ(Active(), "tutorial_topark");
}

TEST_F(Tutorials, TheStorageIsShownFromTheBeginningAgain) {
    Count("merge", 300);
    game.Tap("buttonMerge");
    game.Seconds(1);
    FillBoard();
    Follow();
    game.Seconds(1);
    EXPECT_EQ(PointedAt().size(), 1u);
    Restart();
    game.Tap("buttonMerge");
    game.Seconds(1);
    EXPECT_EQ(Active(), "tutorial_storage");
    EXPECT_EQ(PointedAt().size(), 2u);
}

TEST_F(Tutorials, WordsPopUpInTheirPlaceAlsoWhileSomethingIsCarried) {
    Count("merge", 300);
    game.Tap("buttonMerge");
    game.Seconds(1);
    game.Press(StartedBoard::PlaceOf({3, 4}));
    game.Move(StartedBoard::PlaceOf({2, 4}));
    FillBoard();
    ASSERT_TRUE(game.Until([&] { return IsBubbleSeen(); }, 1));
    const float height = game.Find("tutorialSpeechBubble").LocalPosition().y;
    game.Lift();
    game.Frames(2);
    EXPECT_EQ(game.Find("tutorialSpeechBubble").LocalPosition().y, height);
}

TEST_F(Tutorials, NobodyIsAskedToPutMoreIntoAFullStorage) {
    Count("merge", 300);
    game.Tap("buttonMerge");
    game.Seconds(1);
    auto& storage = GetService<MergeInventoryService>();
    const Vector2Int cell = StartedBoard::Board().Grid().FreeCells()[0];
    while (!storage.IsFull()) storage.TryInsertObjectInInventory(StartedBoard::Put("wood_1", cell));
    FillBoard();
    FollowUntilOver("tutorial_storage");
}

TEST_F(Tutorials, NobodyIsAskedToPutAwayWhatSomebodyWaitsFor) {
    Count("merge", 300);
    game.Tap("buttonMerge");
    game.Seconds(1);
    StartedBoard::TakeAllOff();
    auto pointedAt = [] { return FindTargets({"Free"}, TutorialStepFinishType::PlaceObjectInInventory); };
    const auto cells = StartedBoard::Board().Grid().FreeCells();
    StartedBoard::Put("plant_5", cells.at(0));
    EXPECT_TRUE(pointedAt().empty()) << "the first wish is for it";
    StartedBoard::Put("wood_1", cells.at(1));
    EXPECT_EQ(pointedAt().size(), 1u);
}

TEST_F(Tutorials, OnlyTheBubbleThatTheHandPointsAtWillDo) {
    Count("merge", 300);
    game.Tap("buttonMerge");
    game.Seconds(1);
    auto& board = StartedBoard::Board();
    for (auto& object : board.Grid().All<GridObject>()) board.DisposeGridObject(object);
    auto put = [&](const char* kind, Vector2Int cell, MergeObjectState state) {
        StartedBoard::Put(kind, cell, state);
        game.Seconds(0.5);
    };
    put("diamond_2", {3, 4}, MergeObjectState::BubbleTrapped);
    put("wood_1", {5, 6}, MergeObjectState::Free);
    Count("FirstRandomBubble", 1);
    game.Seconds(1);
    ASSERT_EQ(Active(), "tutorial_bubble");
    game.Tap(StartedBoard::PlaceOf({5, 6}));
    game.Seconds(0.5);
    EXPECT_EQ(Active(), "tutorial_bubble");
    Follow();
    game.Seconds(0.5);
    EXPECT_TRUE(IsOver("tutorial_bubble"));
}

TEST_F(Tutorials, WhatIsSelectedAlreadyTakesTheTapThatIsAskedFor) {
    Count("merge", 300);
    game.Tap("buttonMerge");
    game.Seconds(1);
    auto& board = StartedBoard::Board();
    for (auto& object : board.Grid().All<GridObject>()) board.DisposeGridObject(object);
    StartedBoard::Put("diamond_2", {3, 4}, MergeObjectState::BubbleTrapped);
    game.Seconds(0.5);
    game.Tap(StartedBoard::PlaceOf({3, 4}));
    Count("FirstRandomBubble", 1);
    FollowUntilOver("tutorial_bubble");
}

TEST_F(Tutorials, AFullBoardIsReportedWhereARewardShouldBePlaced) {
    Count("merge", 300);
    for (auto* opensWishes : {"Grass_SourceWoodClay_lvl_2", "Grass_SourceFeed_lvl_2"}) Count(opensWishes, 1);
    game.Tap("buttonMerge");
    game.Seconds(1);
    Reward("source_toolglove_2", "calendarMission_1_2");
    game.Seconds(1);
    ASSERT_EQ(Active(), "tutorial_placegridobject");
    game.Drag("1000,1940", "0,1940");
    EXPECT_LT(game.PlaceOf("WaitingReward").x, 0);
    game.Seconds(1.5);
    EXPECT_GT(game.PlaceOf("WaitingReward").x, 0) << "the hand brings it back";
    while (StartedBoard::Board().SpawnMergeObject(StartedBoard::Kind("wood_1"), MergeObjectState::Free)) {
    }
    auto reported = [] {
        return GetService<StatisticService>().GetStatisticAmount("impossible_placing_1st_item");
    };
    EXPECT_EQ(reported(), 0);
    game.Tap("WaitingReward");
    game.Seconds(0.2);
    EXPECT_EQ(reported(), 1);
}

TEST_F(Tutorials, WhoeverGoesAwayFindsTheStepAsItWas) {
    Enter();
    Follow();
    game.Seconds(1);
    EXPECT_TRUE(IsBubbleSeen());
    game.Tap("buttonBeautify");
    game.Seconds(0.5);
    EXPECT_FALSE(IsBubbleSeen() || Hand()) << "it belongs to the board";
    game.Tap("settingsButton");
    game.Seconds(3);
    game.Tap("closeButton");
    game.Seconds(0.5);
    game.Tap("buttonMerge");
    game.Seconds(1);
    EXPECT_EQ(StartedBoard::At({4, 3}), "plant_2");
    EXPECT_TRUE(IsBubbleSeen() && Hand());

    game.Tap("settingsButton");
    game.Seconds(0.5);
    EXPECT_FALSE(IsBubbleSeen() || Hand()) << "a popup needs the player's eyes";
    game.Tap("closeButton");
    Follow();
    game.Seconds(0.5);
    EXPECT_EQ(StartedBoard::At({4, 3}), "plant_3");

    Restart();
    game.Seconds(1);
    EXPECT_EQ(Active(), "") << "nobody is welcomed twice";
    game.Tap("buttonMerge");
    game.Seconds(1);
    ASSERT_EQ(PointedAt().size(), 1u) << "the basket comes next";
    FollowUntilOver("tutorial_merge");
    EXPECT_EQ(GetService<StatisticService>().GetStatisticAmount("merge"), 4);
}

TEST_F(Tutorials, HandAndShadeStandBackWhileAFingerIsDown) {
    Enter();
    ASSERT_TRUE(game.Until([&] { return Hand() != nullptr; }));
    auto& shade = game.Get<Group>("tutorialCutout");
    const Ref speaker = game.Find("tutorialSpeechBubble/Figure_Momo");
    const auto seeds = PointedAt();
    game.Press(*seeds[0]);
    game.Move(*seeds[1], 0.6);
    EXPECT_FALSE(Hand());
    EXPECT_EQ(shade.Alpha(), 0);
    EXPECT_TRUE(IsBubbleSeen());
    game.Lift();
    game.Seconds(0.3);
    EXPECT_EQ(StartedBoard::At({4, 3}), "plant_2");
    EXPECT_FALSE(Hand()) << "there is something to see";
    EXPECT_TRUE(game.Until([&] { return Hand() != nullptr; }, 1));
    EXPECT_TRUE(speaker) << "the same one goes on speaking";
    {
        const Turn rewards(ByItself::Rewards);
        game.Seconds(0.5);
        EXPECT_FALSE(Hand()) << "they fly";
        EXPECT_TRUE(IsBubbleSeen());
    }
    EXPECT_TRUE(game.Until([&] { return Hand() != nullptr; }, 1));
}

TEST_F(Tutorials, TheFirstTapOnASourceGives) {
    Enter();
    for (int merge = 0; merge < 2; ++merge) Follow();
    game.Seconds(1);
    auto energy = [] { return GetService<InventoryService>().GetInventoryItemStackableAmount("Energy"); };
    ASSERT_EQ(PointedAt().size(), 1u);
    EXPECT_EQ(energy(), 100) << "it gives nothing by itself";
    Follow();
    EXPECT_EQ(energy(), 99);
    auto& board = StartedBoard::Board();
    board.Drop(board.Grid().Get<BaseMergeObject>({6, 5}), {7, 5});
    game.Seconds(0.5);
    EXPECT_EQ(StartedBoard::At({7, 5}), "source_woodclay_2");
    Follow();
    EXPECT_EQ(energy(), 98) << "also when the player has merged something else meanwhile";
}

TEST_F(Tutorials, NoStepIsADeadEnd) {
    Enter();
    auto& board = StartedBoard::Board();
    EXPECT_TRUE(board.SellObject(board.Grid().Get<BaseMergeObject>({3, 4})));  // one of two seeds
    GetService<InventoryService>().DecreaseInventoryItemStackable("Energy", 100);
    game.Seconds(0.5);
    GetService<PopupService>().CloseAllPopup();  // it offers some more
    EXPECT_TRUE(game.Until([] { return IsOver("tutorial_merge"); }, 15));
    game.Seconds(0.1);
    EXPECT_EQ(Active(), "");
    EXPECT_FALSE(IsBubbleSeen() && Hand());
}

TEST_F(Tutorials, TheBoardIsExplainedHoweverThePlayerGetsThere) {
    ASSERT_EQ(Active(), "tutorial_welcome");
    GameManager::Instance->StartGameState(GameState::MergeGrid);  // as a mission does
    game.Seconds(1);
    EXPECT_EQ(Active(), "tutorial_merge");
    EXPECT_TRUE(IsBubbleSeen() && Hand());
}

TEST_F(Tutorials, NobodyIsTaughtWhatTheyDoAlready) {
    Count("merge", 300);
    Restart();
    game.Seconds(1);
    EXPECT_EQ(Active(), "");
    game.Tap("buttonMerge");
    game.Seconds(1);
    EXPECT_EQ(Active(), "");
    FillBoard();
    game.Seconds(0.5);
    EXPECT_EQ(Active(), "tutorial_storage") << "that they have had no reason for";
}

TEST_F(Tutorials, WhoUsesTheStorageAlreadyIsNotTaughtIt) {
    Count("merge", 300);
    game.Tap("buttonMerge");
    game.Seconds(1);
    game.Drag(StartedBoard::PlaceOf({3, 4}), "mergeInventoryButton");
    game.Seconds(0.5);
    game.Tap("mergeInventoryButton");
    game.Seconds(0.5);
    GetService<PopupService>().CloseAllPopup();
    game.Seconds(0.5);
    FillBoard();
    game.Seconds(0.5);
    EXPECT_EQ(Active(), "");
}

struct TrialTutorials : Tutorials {
    TrialTutorials() : Tutorials("TrialTutorials") {
        game.Tap("buttonMerge");
        game.Seconds(1);
    }

    void MergeSeeds() {
        const auto seeds = FindTargets({"plant_1", "plant_1"}, TutorialStepFinishType::Merge);
        game.Drag(*seeds.at(0), *seeds.at(1));
        game.Seconds(1);
    }
};

TEST_F(TrialTutorials, AThingOfTheBoardTakesTheTapThatIsAskedForAlsoAfterAFaultyStep) {
    EXPECT_TRUE(IsOver("trial_faulty"));
    ASSERT_EQ(Active(), "trial_thing");
    Follow();
    game.Seconds(0.1);
    EXPECT_TRUE(IsOver("trial_thing"));
}

TEST_F(TrialTutorials, TheHandPointsAtWhateverAStepNamesAndTheLightFallsOnMore) {
    Follow();
    game.Seconds(1);
    ASSERT_EQ(Active(), "trial_places");
    EXPECT_EQ(PointedAt(), TutorialTargets{game.Find("headerWidget")});
    ASSERT_TRUE(Hand());
    EXPECT_TRUE(game.Get<Area>("headerWidget").Contains(Hand()->Position()));
    MergeSeeds();
    EXPECT_FALSE(Hand());
    EXPECT_EQ(game.Get<Group>("tutorialCutout").Alpha(), 1);
}

TEST_F(TrialTutorials, PartsOfTheScreenAreAwayUntilAStepShowsThemOrAllIsOver) {
    Follow();
    game.Seconds(0.5);
    ASSERT_EQ(Active(), "trial_places");
    auto &settings = game.Get<Group>("settingsButton"), &level = game.Get<Group>("levelButton");
    EXPECT_TRUE(settings.Alpha() == 0 && level.Alpha() == 0);
    MergeSeeds();
    EXPECT_TRUE(settings.Alpha() == 0 && level.Alpha() == 1);
    Count("merge", 5);
    game.Seconds(0.5);
    EXPECT_EQ(settings.Alpha(), 1);
}

TEST_F(TrialTutorials, TheParkIsSeenFromATutorialsOwnPlaceUntilItsEnd) {
    Count("merge", 5);
    game.Tap("buttonBeautify");
    ASSERT_TRUE(game.Until([&] { return IsBubbleSeen(); }));
    EXPECT_EQ(game.Find("tutorialSpeechBubble").LocalPosition().y, 760)
        << "the words pop up at the top, where the step wants them";
    game.Seconds(2);
    ASSERT_EQ(Active(), "tutorial_build");
    auto dragged = [&] {
        game.Drag("700,1200", "400,1200");
        game.Seconds(0.5);
        return BeautifyCamera::Instance->LooksAt();
    };
    const Vector3 view = GetService<BiomeService>().ParkWorld().ToWorld({4, 0, 7});
    EXPECT_EQ(dragged(), view);
    Count("merge", 9);
    game.Seconds(0.1);
    EXPECT_NE(dragged(), view);
}

TEST_F(Tutorials, EveryStepSaysItInTwoShortLines) {
    for (auto* step : Service().Object().AllInChildren<TutorialStepTemplate>()) {
        if (!step->DisplayText()) continue;
        const std::string title = step->LocalizedBubbleTitle(), text = step->LocalizedBubbleDescription();
        SCOPED_TRACE(title + "\n" + text);
        EXPECT_EQ((title + text).find("missing"), std::string::npos);
        EXPECT_LE(title.size(), 24u);
        std::istringstream lines(text);
        int count = 0;
        for (std::string line; std::getline(lines, line); ++count) EXPECT_LE(line.size(), 30u);
        EXPECT_LE(count, 2);
    }
}

}  // namespace
