#include "core/statistics/StatisticService.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "events/madness/EventMergeMadness.h"
#include "merge/StartedBoard.h"
#include "story/scenes/CutsceneService.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

constexpr const char* Count = "EventCount_MergeMadness";

/// A merge rush that the player has just agreed to.
struct MergeRushTest : StartedBoard {
    MergeRushTest() : StartedBoard("Events") {
        GetService<EventSwitches>().Offer("MergeMadness");
        EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupMergeRushStart"); }));
        EXPECT_FALSE(TextOf("speechBubbleText").empty());
        game.Seconds(1);
        game.Tap("startButton");
        EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupMergeMadness"); }));
        game.Seconds(0.5);
    }

    static EventMergeMadness& Rush() {
        return *GetService<EventService>().GetEventOfType<EventMergeMadness>();
    }
    static std::int32_t Step() { return Rush().EventData().CurrentStepIndex; }
    static void Merge(std::int32_t times) { GetService<StatisticService>().IncreaseStatistic(Count, times); }
    std::string TextOf(const char* what) const { return game.Get<Text>(what).Content(); }
    void CloseAll() {
        game.Until([&] {
            GetService<PopupService>().CloseAllPopup();
            game.Seconds(0.5);
            return !GetService<PopupService>().IsAnyPopupOpen();
        });
    }
    /// Steps that pay a ticket each.
    static void SetLadder(const std::vector<std::int32_t>& targets, bool hasHidden) {
        Rush().Steps.clear();
        for (std::int32_t target : targets) Rush().Steps.push_back({target, {{"Ticket", 1}}});
        Rush().Steps.back().HiddenRepeatableStep = hasHidden;
    }
};

TEST_F(MergeRushTest, EachMergeCountsAndEachStepPays) {
    EXPECT_EQ(TextOf("PopupMergeMadness/progressSlider/label"), "0/25");
    game.Tap("goButton");
    game.Seconds(1);
    ASSERT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    game.Tap("MergeRushCard/progressSlider");
    EXPECT_TRUE(game.TryFind("PopupMergeMadness")) << "the bar lies on a button";
    CloseAll();
    TakeAllOff();
    Merge(23);
    const std::string energy = TextOf("Energy/number");
    for (int i = 0; i < 2; ++i) {
        Put("plant_1", {2, 2 + i});
        Put("plant_1", {4, 2 + i});
        Drag({2, 2 + i}, {4, 2 + i});
        game.Seconds(0.5);
        if (i == 0) EXPECT_EQ(TextOf("MergeRushCard/progressSlider/label"), "24/25");
    }
    EXPECT_EQ(TextOf("MergeRushCard/progressSlider/label"), "0/50");
    EXPECT_EQ(TextOf("Energy/number"), energy) << "it waits until the player has heard of it";
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupEventReward"); }));
    game.Seconds(1);
    game.Tap("PopupEventReward/closeButton");
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupMergeMadness"); }))
        << "the ladder, one step higher";
}

TEST_F(MergeRushTest, ItCountsDown) {
    const auto timeLeft = [&] { return TextOf("PopupMergeMadness/timer/label"); };
    CloseAll();
    Rush().OpenEventPopup();
    EXPECT_EQ(timeLeft(), "3d");
    game.Now = game.Now + TimeSpan::FromHours(64);
    game.Seconds(1.1);
    EXPECT_EQ(timeLeft(), "7h59m");

    game.Now = Rush().EndDate() - TimeSpan::FromSeconds(3);
    game.Seconds(1.1);
    for (; game.TryFind("PopupMergeMadness/timer"); game.Seconds(0.1))
        EXPECT_TRUE(timeLeft() != "" && TextOf("MergeRushCard/timer/label") != "")
            << "it has a number to its end";
}

TEST_F(MergeRushTest, TheLadderNeverEnds) {
    CloseAll();
    const struct {
        bool HasHidden;
        std::int32_t Repeated;
    } cases[] = {{true, 30}, {false, 30}};
    for (auto& each : cases) {
        SCOPED_TRACE(each.HasHidden);
        SetLadder({10, 20, 30}, each.HasHidden);
        Rush().EventData().CurrentStepIndex = 0;
        const std::int32_t tickets = Owned("Ticket");
        Merge(12);
        EXPECT_EQ(Owned("Ticket"), tickets + 1);
        EXPECT_EQ(Rush().Progress(), "2/20") << "the surplus counts";
        Merge(18 + 30);
        EXPECT_EQ(Rush().Progress(), "30/30") << "a jump completes one step";
        Merge(1);
        EXPECT_EQ(Rush().Progress(), "1/30");
        Merge(29);
        EXPECT_EQ(Owned("Ticket"), tickets + 4);
        EXPECT_EQ(Rush().Progress(), "0/30");
    }
}

TEST_F(MergeRushTest, ARewardMayWaitUntilItIsCollected) {
    CloseAll();
    SetLadder({10}, false);
    Rush().AutoCreditRewards = false;
    Merge(10);
    EXPECT_EQ(Owned("Ticket"), 0);
    for (std::int32_t step : {1, 0, 0}) Rush().CollectReward(step);
    EXPECT_EQ(Owned("Ticket"), 1);
    Merge(10);
    Rush().EndEvent();
    EXPECT_EQ(Owned("Ticket"), 2) << "nobody has collected it";
}

TEST_F(MergeRushTest, ItGoesOnAfterARestart) {
    CloseAll();
    Merge(25 + 50 + 3);
    const std::int32_t energy = Owned("Energy");
    Restart();
    EXPECT_EQ(Step(), 2) << "what was complete already is paid now";
    EXPECT_EQ(Rush().Progress(), "3/80");
    EXPECT_EQ(GetService<StatisticService>().GetStatisticAmount(Count), 78) << "others may go by it, too";
    EXPECT_GE(Owned("Energy"), energy + 15);
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupEventReward"); }));
    CloseAll();
    Merge(80);
    EXPECT_EQ(Step(), 3) << "and it listens";
}

TEST_F(MergeRushTest, EvelynSaysGoodbyeAndBeginsAnew) {
    CloseAll();
    Merge(30);
    game.Seconds(3);
    CloseAll();
    GetService<EventSwitches>().End("MergeMadness");
    EXPECT_TRUE(game.Until([&] { return game.TryFind("PopupMergeRushEnd"); }));
    game.Seconds(1);
    game.Tap("startButton");
    game.Seconds(1);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    EXPECT_FALSE(game.TryFind("MergeRushCard"));
    Merge(50);
    EXPECT_EQ(Step(), 1) << "nobody counts any more";
    GetService<EventSwitches>().Offer("MergeMadness");
    game.Seconds(2);
    CloseAll();
    EXPECT_EQ(Rush().Progress(), "0/25");
}

/// Between her call and the ladder, and only before the first run.
TEST(FirstMergeRushTest, EvelynHasASceneOnce) {
    Game game("FirstRush");
    game.Until(HasStarted);
    auto& switches = GetService<EventSwitches>();
    auto& scenes = GetService<CutsceneService>();
    for (const bool isFirst : {true, false}) {
        SCOPED_TRACE(isFirst);
        switches.Offer("MergeMadness");
        ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupMergeRushStart"); }));
        game.Seconds(1);
        game.Tap("closeButton");
        game.Seconds(1);
        EXPECT_EQ(scenes.CutscenePlaying(), isFirst);
        EXPECT_EQ(game.TryFind("PopupMergeMadness") == nullptr, isFirst);
        ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupMergeMadness"); }, 15));
        EXPECT_FALSE(scenes.CutscenePlaying());
        game.Seconds(1);
        game.Tap("closeButton");
        game.Seconds(1);
        switches.End("MergeMadness");
        ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupMergeRushEnd"); }));
        game.Seconds(1);
        game.Tap("closeButton");
        game.Seconds(1);
    }
}

}  // namespace
