#include <functional>

#include "core/save/SaveService.h"
#include "engine/app/Notifications.h"
#include "engine/base/Contains.h"
#include "engine/ui/Text.h"
#include "park/map/BiomeService.h"
#include "runner/RaceTest.h"
#include "runner/run/RunTheme.h"
#include "ui/input/InputService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// The race of February has just begun.
struct RunEventTest : RaceTest {
    RunEventTest() { Begin({2026, 2, 8, 9}); }

    void Begin(DateTime moment) {
        RaceTest::Begin(moment);
        CloseWindow();
    }
    /// Ends the game without its last save, as an empty battery does.
    void Kill(TimeSpan away = {}) {
        const std::string save = SaveText();
        game.Quit();
        engine::WriteFile(SaveFile(), save);
        Restart(away);
    }
    void Arrive() {
        EXPECT_TRUE(game.Until([] { return !GetService<BiomeService>().IsLoading(); }));
        game.Seconds(2);
        if (!Race().IsInRun()) CloseWindow();
    }
    bool StartRun(bool isTestRun = false) {
        if (!Race().StartRun({.Animal = "Lulu", .IsTestRun = isTestRun})) return false;
        Arrive();
        EXPECT_EQ(GetService<BiomeService>().BiomeType(), BiomeType::AlpacaRun);
        return true;
    }
    void ExpectThePark() {
        EXPECT_EQ(GetService<BiomeService>().BiomeType(), BiomeType::Starter);
        EXPECT_FALSE(Race().IsInRun());
        EXPECT_TRUE(GetService<InputService>().InputAllowed());
        EXPECT_EQ(GetService<InputService>().InputMode()->Identifier(), "Beautify");
        EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
        EXPECT_TRUE(game.TryFind("buttonMerge"));
    }
};

TEST_F(RunEventTest, ARunBringsHomeWhatItFound) {
    StartRun();
    EXPECT_FALSE(game.TryFind("buttonMerge")) << "of the park";
    EXPECT_EQ(Owned(Attempts), 4);
    auto& haul = Race().FinishRun({{Item("Apple"), 3}, {Item("BirthdayCake"), 1}});
    EXPECT_EQ(haul.Score, 180);
    EXPECT_EQ(haul.NewItems.size(), 2u);
    for (int i = 0; i < 3; ++i) {
        Race().ReturnFromRun();
        game.Frames();
    }
    Arrive();
    ExpectThePark();
    EXPECT_EQ(Owned(EventAlpacaRun::ScoreItemId), 180);
    EXPECT_EQ(Owned(EventAlpacaRun::UpgradeCurrencyItemId), 180);
    EXPECT_TRUE(Race().IsItemUnlocked(*Item("Apple")));
    EXPECT_EQ(GetService<StatisticService>().GetStatisticAmount("AlpacaRun_Collected_Apple"), 1);

    StartRun();
    EXPECT_TRUE(Race().FinishRun({{Item("Apple"), 1}}).NewItems.empty());
    Race().ReturnFromRun();
    Arrive();
    EXPECT_EQ(GetService<StatisticService>().GetStatisticAmount("AlpacaRun_Collected_Apple"), 1);
    EXPECT_EQ(Owned(EventAlpacaRun::ScoreItemId), 190);
}

TEST_F(RunEventTest, NothingIsTakenWhenNoRunCanBegin) {
    const struct {
        const char* Why;
        std::function<void()> Arrange, Undo;
    } cases[] = {
        {"during a journey", [] { GetService<BiomeService>().StartBiomeChange(BiomeType::Savannah); },
         [&] {
             Arrive();
             GetService<BiomeService>().StartBiomeChange(BiomeType::Starter);
             Arrive();
         }},
        {"without an attempt", [] { SetOwned(Attempts, 0); }, [] { SetOwned(Attempts, 5); }},
        {"during a run", [&] { StartRun(); },
         [&] {
             Race().ReturnFromRun();
             Arrive();
             ExpectThePark();
         }},
        {"after the last moment",
         [&] {
             game.Now = Race().EndDate();
             game.Frames();
         },
         [] {}},
    };
    CreditEventItem("AlpacaRun_Scanner", 5);
    for (auto& [why, arrange, undo] : cases) {
        SCOPED_TRACE(why);
        arrange();
        const std::int32_t attempts = Owned(Attempts), scanners = Owned("AlpacaRun_Scanner");
        EXPECT_FALSE(Race().StartRun({.Animal = "Lulu", .Boosters = {BoosterItem::Scanner}}));
        EXPECT_EQ(Owned(Attempts), attempts);
        EXPECT_EQ(Owned("AlpacaRun_Scanner"), scanners);
        undo();
    }
}

TEST_F(RunEventTest, ABoosterIsTakenWhereThereIsOne) {
    CreditEventItem("AlpacaRun_Tracker", 2);
    Race().StartRun({.Animal = "Lulu",
                     .Boosters = {BoosterItem::Firefly, BoosterItem::Tracker},
                     .TrackerItem = Item("Violin")});
    EXPECT_EQ(Owned("AlpacaRun_Tracker"), 1);
    EXPECT_EQ(Race().Choice().Boosters, std::vector{BoosterItem::Tracker});
}

/// However the player leaves, before the animal stops or in front of what it has brought.
TEST_F(RunEventTest, AFinishedRunIsCreditedOnceHoweverThePlayerLeaves) {
    const std::function<void()> pause = [&] { game.Minimise(), game.Restore(), game.Seconds(0.5); },
                                quit = [&] { Restart(); }, kill = [&] { Kill(); };
    enum When { Running, Finished, OnTheWayHome };
    const struct {
        const char* What;
        const std::function<void()>& Leave;
        When Moment;
        bool IsTestRun, IsCredited;
    } cases[] = {
        {"minimised while running", pause, Running, false, true},
        {"quit while running", quit, Running, false, false},
        {"minimised in front of the result", pause, Finished, false, true},
        {"quit in front of the result", quit, Finished, false, true},
        {"killed in front of the result", kill, Finished, false, false},
        {"minimised on the way home", pause, OnTheWayHome, false, true},
        {"quit on the way home", quit, OnTheWayHome, false, true},
        {"quit after a test run", quit, Finished, true, false},
    };
    std::int32_t score = 0;
    for (auto& [what, leave, moment, isTestRun, isCredited] : cases) {
        SCOPED_TRACE(what);
        SetOwned(Attempts, 5);
        ASSERT_TRUE(StartRun(isTestRun));
        GetService<SaveService>().ExternalSave();
        if (moment == Running) leave();
        if (Race().IsInRun()) {
            Race().FinishRun({{Item("Apple"), 1}});
            if (moment == OnTheWayHome) Race().ReturnFromRun();
            if (moment != Running) leave();
            Race().ReturnFromRun();
        }
        Arrive();
        ExpectThePark();
        score += isCredited ? 10 : 0;
        EXPECT_EQ(Owned(EventAlpacaRun::ScoreItemId), score);
        EXPECT_EQ(Owned(Attempts), 4);
    }
}

TEST_F(RunEventTest, TheGameMayBeClosedInFrontOfNewFinds) {
    StartRun();
    Race().FinishRun({{Item("Cherries"), 1}});
    Race().ShowHaul(100, 130);
    game.Seconds(1);
    Restart();
    EXPECT_EQ(Logged.find("too late"), std::string::npos) << Logged;
    ExpectThePark();
    EXPECT_EQ(Owned(EventAlpacaRun::ScoreItemId), 20);
}

TEST_F(RunEventTest, WhatWasOverInTimeCounts) {
    for (bool isInTime : {false, true}) {
        SCOPED_TRACE(isInTime);
        Begin(isInTime ? DateTime(2026, 3, 8, 9) : DateTime(2026, 2, 17, 23, 59));
        StartRun();
        if (isInTime) Race().FinishRun({{Item("Pear"), 1}});
        game.Now = Race().EndDate() + TimeSpan::FromMinutes(1);
        game.Seconds(1.5);
        EXPECT_TRUE(IsOn()) << "the goodbye waits";
        if (!isInTime) EXPECT_TRUE(Race().FinishRun({{Item("Pear"), 1}}).IsLate);
        Race().ReturnFromRun();
        EXPECT_EQ(Owned(EventAlpacaRun::ScoreItemId), isInTime ? 10 : 0);
        TakeAll(EventAlpacaRun::ScoreItemId);  // or the goodbye would have to ask for their place
        Arrive();
        EXPECT_TRUE(TakeLeave(game));
    }
}

TEST_F(RunEventTest, AttemptsComeBackWhileThePlayerIsAway) {
    const struct {
        std::int32_t Held;
        double MinutesLeft, MinutesAway;
        std::int32_t Then;
        double MinutesThen;  // to the next one; 0: none is missing
    } cases[] = {
        {2, 40, 7 * 60, 5, 0},   {2, 40, 6 * 60, 4, 40}, {4, 10, 5, 4, 5},     {4, 10, 10, 5, 0},
        {0, 180, 60 * 24, 5, 0}, {7, 0, 600, 7, 0},      {3, 90, -600, 3, 90},  // the clock was put back
    };
    for (bool isClosed : {true, false}) {
        for (auto& [held, left, away, then, next] : cases) {
            SCOPED_TRACE(testing::Message()
                         << held << " held, away for " << away << " min, closed " << isClosed);
            SetOwned(Attempts, 5);
            game.Frame(3 * 3600);  // a timer that still runs ends
            game.Seconds(1.1);
            SetOwned(Attempts, held + 1);
            ASSERT_TRUE(StartRun());
            Race().ReturnFromRun();
            Arrive();
            if (left > 0) Race().GetCurrentAttemptProcess()->EndTime = game.Now + TimeSpan::FromMinutes(left);
            if (isClosed) {
                Restart(TimeSpan::FromMinutes(away));
            } else {
                game.Minimise();
                game.Restore(TimeSpan::FromMinutes(away));
            }
            game.Seconds(1.1);
            EXPECT_EQ(Owned(Attempts), then);
            auto timer = Race().GetCurrentAttemptProcess();
            ASSERT_EQ(static_cast<bool>(timer), next > 0);
            if (timer) EXPECT_NEAR((timer->EndTime - game.Now).TotalMinutes(), next, 0.2);
        }
    }
}

TEST_F(RunEventTest, WhoLeavesHearsOfAttemptsAndOfTheEnd) {
    const struct {
        const char* What;
        std::int32_t Held;
        double HoursLeft, Attempts, LastCall;  // in how many hours each is sent; 0: not at all
    } cases[] = {
        {"in the middle", 3, 100, 4, 88},   {"with all attempts", 5, 100, 0, 88},
        {"in the last hours", 3, 5, 4, 1},  {"when it is too late for attempts", 0, 5, 0, 1},
        {"in the last hour", 3, 0.5, 0, 0},
    };
    for (auto& [what, held, left, attempts, lastCall] : cases) {
        SCOPED_TRACE(what);
        game.Now = Race().EndDate() - TimeSpan::FromHours(left);
        game.Seconds(1.1);
        SetOwned(Attempts, held + 1);
        ASSERT_TRUE(StartRun());
        Race().ReturnFromRun();
        Arrive();
        if (auto timer = Race().GetCurrentAttemptProcess())
            timer->EndTime = game.Now + TimeSpan::FromHours(1);
        game.SetFocused(false);
        const auto hoursTo = [&](const char* title) {
            for (auto& notice : App::Notifications().Scheduled())
                if (notice.Title == title) return (notice.TriggerTime - game.Now).TotalHours();
            return 0.0;
        };
        EXPECT_NEAR(hoursTo("Ready to run!"), attempts, 0.02);
        EXPECT_NEAR(hoursTo("Last lap!"), lastCall, 0.02);
        game.SetFocused(true);
    }
}

TEST_F(RunEventTest, MoreAttemptsCostMoreAndMore) {
    SetOwned("Diamond", 10 + 20 + 40 + 40 + 39);
    for (int i = 0; i < 8; ++i) Race().TryPurchaseAttempt();
    EXPECT_EQ(Owned(Attempts), 5 + 4);
    EXPECT_EQ(Owned("Diamond"), 39);
}

TEST_F(RunEventTest, AnimalsLearnForHorseshoes) {
    auto lulu = App::Content().Get<SelectableAnimal>("Lulu");
    std::int32_t cost = 0;
    for (std::int32_t level = 2; level <= 6; ++level) cost += lulu->GetAbilityCost(AbilityType::Shoe, level);
    SetOwned(EventAlpacaRun::UpgradeCurrencyItemId, cost - 1);
    const auto learn = [&] { return Race().TryUpgradeAbility(*lulu, AbilityType::Shoe); };
    for (int i = 0; i < 4; ++i) EXPECT_TRUE(learn());
    EXPECT_FALSE(learn()) << "one horseshoe is missing";
    CreditEventItem(EventAlpacaRun::UpgradeCurrencyItemId, 5);
    EXPECT_TRUE(learn());
    EXPECT_FALSE(learn()) << "there is no more to learn";
    EXPECT_EQ(Owned(EventAlpacaRun::UpgradeCurrencyItemId), 4);
}

TEST_F(RunEventTest, AnAnimalRunsFromACountOfItsOwnOn) {
    SelectableAnimal rufus = *App::Content().Get<SelectableAnimal>("Rufus");
    EXPECT_FALSE(rufus.IsUnlocked()) << "he doesn't live in the park yet";
    rufus.UnlockedBy = {"Trained", 2};
    GetService<StatisticService>().SetStatistic("Trained", 1);
    EXPECT_FALSE(rufus.IsUnlocked());
    GetService<StatisticService>().SetStatistic("Trained", 2);
    EXPECT_TRUE(rufus.IsUnlocked());
}

TEST_F(RunEventTest, TheAlbumPaysOnceAndGoesOn) {
    std::vector<CollectedItem> food;
    for (auto& item : Race().CollectibleItems())
        if (item->Category == ItemCategory::Food) food.push_back({item, 1});
    const auto claim = [&] {
        int paid = 0;
        for (auto& [item, count] : food) paid += Race().TryClaimItemReward(*item);
        paid += 100 * Race().TryClaimItemCategoryReward(ItemCategory::Food);
        for (auto& reward : Race().AlbumRewards)
            paid += 1000 * Race().TryClaimAlbumProgressReward(reward.ScoreToUnlock);
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(1);
        return paid;
    };
    EXPECT_EQ(claim(), 0);
    EXPECT_FALSE(Race().IsAnyItemRewardClaimable());
    StartRun();
    Race().FinishRun({food[0]});
    Race().ReturnFromRun();
    Arrive();
    EXPECT_TRUE(Race().IsAnyItemRewardClaimable());
    EXPECT_EQ(claim(), 1) << "the rest is not complete";
    StartRun();
    Race().FinishRun(food);
    Race().ReturnFromRun();
    Arrive();
    const int all = static_cast<int>(food.size());
    const auto gifts =
        std::ranges::count_if(Race().AlbumRewards, [&](auto& gift) { return gift.ScoreToUnlock <= all; });
    EXPECT_EQ(claim(), all - 1 + 100 + 1000 * gifts);
    EXPECT_EQ(claim(), 0);

    SetOwned(EventAlpacaRun::UpgradeCurrencyItemId, 1000);
    Race().TryUpgradeAbility(*Race().SelectableAnimals()[0], AbilityType::Shoe);
    game.Now = {2026, 2, 19};
    TakeAll(EventAlpacaRun::ScoreItemId);
    EXPECT_TRUE(TakeLeave(game));
    Restart();
    Begin({2026, 3, 8, 12});
    EXPECT_EQ(Race().CountUnlockedItems(), all);
    EXPECT_EQ(claim(), 0);
    EXPECT_EQ(Race().EventData().AnimalSave.At("Lulu").At(AbilityType::Shoe), 1);
    EXPECT_EQ(Owned(EventAlpacaRun::UpgradeCurrencyItemId), 0);
    EXPECT_EQ(Owned(Attempts), 5);
    EXPECT_EQ(Race().EventData().CurrentLeaderboardId, "alpacarun_20260308");
}

TEST_F(RunEventTest, APresentComesWithEachDay) {
    const std::int32_t fireflies = Owned("AlpacaRun_Firefly");
    EXPECT_TRUE(Race().TryClaimFreeReward());
    EXPECT_FALSE(Race().TryClaimFreeReward());
    Restart();
    EXPECT_FALSE(Race().IsFreeRewardClaimable());
    game.Now = {2026, 2, 9};
    game.Frames();
    EXPECT_TRUE(Race().TryClaimFreeReward());
    EXPECT_EQ(Owned("AlpacaRun_Firefly"), fireflies + 2);

    Race().EventData().FreeRewardLastClaimed = {2031, 5, 5};  // the clock was ahead
    Restart();
    EXPECT_FALSE(Race().IsFreeRewardClaimable());
    game.Now = {2026, 2, 10};
    game.Frames();
    EXPECT_TRUE(Race().IsFreeRewardClaimable());
}

TEST_F(RunEventTest, ARecordOfOtherContentGoesOn) {
    auto& run = Race().EventData();
    run.AnimalSave.Remove("Hugo");
    run.AnimalSave["Lulu"] = {{AbilityType::Shoe, 99}};
    run.LastSelectedAnimal = "Dodo";
    run.CurrentOffer = 99;
    run.UnlockedItems[ItemCategory::Food]["DodoEgg"] = false;
    Restart();
    EXPECT_TRUE(IsOn());
    auto& levels = Race().EventData().AnimalSave;
    EXPECT_EQ(levels.At("Hugo").At(AbilityType::Health), 1);
    EXPECT_EQ(levels.At("Lulu").At(AbilityType::Shoe), 6);
    EXPECT_EQ(levels.At("Lulu").At(AbilityType::Inventory), 1);
    EXPECT_EQ(Race().EventData().LastSelectedAnimal, "Lulu");
    EXPECT_EQ(Race().GetOffer()->ProductId, "run_championship");
    EXPECT_FALSE(Race().IsAnyItemRewardClaimable()) << "no page has it";
}

TEST_F(RunEventTest, ItIsAnnouncedADayAhead) {
    const struct {
        DateTime Now;
        bool IsAnnounced;
    } cases[] = {{{2026, 3, 6, 23}, false},  {{2026, 3, 7, 1}, true}, {{2026, 3, 8}, false},
                 {{2026, 3, 17, 23}, false}, {{2026, 12, 31}, false}, {{2027, 1, 7, 1}, true}};
    for (auto& [now, isAnnounced] : cases) {
        SCOPED_TRACE(now.ToText());
        game.Now = now;
        game.Frames();
        const auto told = Race().AnnouncementData();
        ASSERT_EQ(told.has_value(), isAnnounced);
        if (told) EXPECT_EQ(told->AnnouncementEndDateTime.TimeOfDay(), TimeSpan());
    }
}

TEST_F(RaceTest, ItsPosterCallsToItFromTheFirstMomentOn) {
    GetService<StatisticService>().SetStatistic("OpenTarrowin", 14);
    game.Now = {2026, 2, 7, 23, 59};
    Restart();
    game.Seconds(2);
    auto& popups = GetService<PopupService>();
    const auto closeAll = [&] { return popups.CloseAllPopup(), !popups.IsAnyPopupOpen(); };
    EXPECT_TRUE(game.Until(closeAll));
    game.Tap("AlpacaRunButton");
    const Text& timer = game.Get<Text>("timer/label");
    EXPECT_NE(timer.Content(), "");
    game.Now = {2026, 2, 8};
    game.Seconds(2);
    EXPECT_EQ(timer.Content(), "") << "its day has come";
    EXPECT_TRUE(game.Until(closeAll));
    game.Tap("AlpacaRunButton");
    EXPECT_TRUE(game.Until([] { return IsOpen<PopupAlpacaRunEventStart>(); }, 1));
    game.Seconds(0.5);
    game.Tap("startButton");
    EXPECT_TRUE(IsOpen<PopupAlpacaRun>()) << "the park doesn't flash up before it";
}

TEST_F(RunEventTest, EachWindowHasItsLandscape) {
    const auto lies = [](const char* item) {
        for (auto& [category, items] : Race().GetActiveCollectibleItems())
            if (Contains(items, Item(item))) return true;
        return false;
    };
    EXPECT_EQ(Race().Landscape()->Track, TrackType::Winter);
    EXPECT_TRUE(lies("Apple") && !lies("Watermelon") && !lies("Mushroom"));
    game.Now = {2026, 2, 19};
    EXPECT_TRUE(TakeLeave(game));
    game.Now = {2026, 6, 7, 1};
    game.Frames();
    EXPECT_EQ(Race().Landscape()->Track, TrackType::Savanna) << "a day ahead";
    Begin({2026, 6, 9});
    EXPECT_TRUE(lies("Apple") && lies("Watermelon") && !lies("Mushroom") && !lies("Ghost"));
    game.Now = {2026, 6, 19};
    EXPECT_TRUE(TakeLeave(game));
    Begin({2026, 10, 9});
    EXPECT_TRUE(lies("Apple") && lies("Ghost") && !lies("Scarf"));
}

TEST_F(RunEventTest, TheResultUnveilsNewFindsAddsUpAndLeadsHome) {
    const auto textOf = [&](const char* what) { return game.Get<Text>(what).Content(); };
    for (bool isFirst : {true, false}) {
        SCOPED_TRACE(isFirst);
        StartRun();
        Race().FinishRun({{Item("Cherries"), 3}, {Item("Violin"), 1}});
        Race().ShowHaul(137, 500);
        game.Seconds(1);
        if (isFirst) {
            EXPECT_EQ(textOf("itemName"), "Cherries");
            game.Tap("tapButton");
            EXPECT_EQ(textOf("itemName"), "Violin");
            game.TapOn("tapButton", 3);
        }
        game.Seconds(2.5);
        EXPECT_FALSE(game.TryFind("PopupAlpacaRunNewItems"));
        EXPECT_EQ(textOf("distanceText"), "137m / 500m");
        EXPECT_EQ(textOf("PopupAlpacaRunFinished/score/amount"), "130");
        EXPECT_EQ(textOf("AlpacaRunCollectedItem/countText"), "x3");
        EXPECT_EQ(textOf("AlpacaRunCollectedItem/worth/score/label"), "20") << "each";
        EXPECT_EQ(game.TryFind("AlpacaRunCollectedItem/newMark") != nullptr, isFirst);
        game.TapOn("PopupAlpacaRunFinished/closeButton", 2);
        Arrive();
        ExpectThePark();
        EXPECT_EQ(Owned(EventAlpacaRun::ScoreItemId), isFirst ? 130 : 260);
    }
}

}  // namespace
