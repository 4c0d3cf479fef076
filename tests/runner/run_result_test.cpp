#include <functional>

#include "park/map/BiomeService.h"
#include "runner/popups/PopupAlpacaRunFinished.h"
#include "runner/popups/PopupAlpacaRunNewItems.h"
#include "runner/popups/PopupAlpacaRunTutorial.h"
#include "runner/RaceTest.h"
#include "runner/run/PlayerController.h"
#include "runner/RunTest.h"
#include "ui/input/InputService.h"

using namespace game;

namespace {

/// Runs of the event, played by finger from the park back to the park.
struct RunResultTest : RaceTest {
    RunResultTest() {
        Begin({2026, 2, 8, 9});
        CloseWindow();
    }

    static std::int32_t Score() { return Owned(EventAlpacaRun::ScoreItemId); }

    /// Until the animal stops; tells what it carries.
    std::vector<CollectedItem> PlayToTheEnd() {
        EXPECT_TRUE(game.Until(
            [] { return AlpacaRunHelper::Instance && AlpacaRunHelper::Instance->IsGameRunning(); }));
        EXPECT_TRUE(game.TryFind("alpacaRunHUD"));
        PlayRun(game, *AlpacaRunHelper::Instance);
        return AlpacaRunHelper::Instance->Player().PlayerInventory();
    }
    static std::int32_t WorthOf(const std::vector<CollectedItem>& finds) {
        std::int32_t worth = 0;
        for (auto& [item, count] : finds) worth += item->GetScore() * count;
        return worth;
    }
    /// As fast as somebody can who has seen it all before.
    void TapThroughFinds() {
        EXPECT_TRUE(
            game.Until([] { return IsOpen<PopupAlpacaRunNewItems>() || IsOpen<PopupAlpacaRunFinished>(); }));
        while (IsOpen<PopupAlpacaRunNewItems>()) game.TapOn({Vector2{540, 600}}, 1, 8);
        EXPECT_TRUE(game.Until([] { return IsOpen<PopupAlpacaRunFinished>(); }, 0.1));
        game.Seconds(0.35);
    }
    void ExpectThePark() {
        EXPECT_TRUE(game.Until([] { return !Race().IsInRun() && !GetService<BiomeService>().IsLoading(); }));
        CloseWindow();
        EXPECT_FALSE(AlpacaRunHelper::Instance);
        EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
        EXPECT_FALSE(game.TryFind("alpacaRunHUD"));
        EXPECT_EQ(GetService<InputService>().InputMode()->Identifier(), "Beautify");
        EXPECT_TRUE(game.TryFind("buttonMerge"));
    }
};

TEST_F(RunResultTest, AQuickFingerTapsThrough) {
    ASSERT_TRUE(Race().StartRun({.Animal = "Lulu"}));
    const auto finds = PlayToTheEnd();
    EXPECT_GT(finds.size(), 3u);
    const DateTime end = game.Now;
    auto red = [&] { return game.ColorAt("112,2240").r; };  // beside the number of hearts, before a blue sky
    const float counter = red();
    EXPECT_TRUE(game.Until([] { return IsOpen<PopupAlpacaRunNewItems>(); }));
    EXPECT_NEAR(red(), counter, 0.1f) << "the counters melt away";
    TapThroughFinds();
    EXPECT_EQ(Score(), 0);
    game.TapOn("closeButton", 3);
    EXPECT_EQ(Score(), WorthOf(finds));
    EXPECT_LT((game.Now - end).TotalSeconds(), 3 + 0.2 * static_cast<double>(finds.size()));
    ExpectThePark();
    EXPECT_EQ(Score(), WorthOf(finds));
    for (auto& [item, count] : finds) EXPECT_TRUE(Race().IsItemUnlocked(*item));
}

TEST_F(RunResultTest, WhoeverLeavesInFrontOfItIsPaidOnce) {
    const std::function<void()> minimise = [&] { game.Minimise(), game.Restore(), game.Seconds(0.5); },
                                close = [&] { Restart(); };
    const struct {
        const char* What;
        const std::function<void()>& Leave;
        bool HasSeenFinds;
    } cases[] = {
        {"minimised in front of the new finds", minimise, false},
        {"minimised in front of the sum", minimise, true},
        {"closed in front of the new finds", close, false},
        {"closed in front of the sum", close, true},
    };
    std::int32_t score = 0;
    for (auto& [what, leave, hasSeenFinds] : cases) {
        SCOPED_TRACE(what);
        ASSERT_TRUE(Race().StartRun({.Animal = "Lulu"}));
        score += WorthOf(PlayToTheEnd());
        game.Seconds(1.5);
        if (hasSeenFinds) TapThroughFinds();
        leave();
        EXPECT_EQ(Score(), score);
        if (Race().IsInRun()) {
            TapThroughFinds();
            game.Tap("closeButton");
        }
        ExpectThePark();
        EXPECT_EQ(Score(), score);
    }
}

TEST_F(RunResultTest, TheTutorialLeadsToARunForPractice) {
    auto& popups = GetService<PopupService>();
    popups.OpenPopup<PopupAlpacaRunTutorial>();
    game.Seconds(0.5);
    game.Tap(Vector2{540, 1170});
    game.Seconds(0.5);
    EXPECT_FALSE(IsOpen<PopupAlpacaRunTutorial>());

    popups.OpenPopup<PopupAlpacaRunTutorial>({.EnableTestRun = true});
    game.Seconds(0.5);
    game.Tap(Vector2{540, 1170});
    game.Seconds(0.5);
    EXPECT_TRUE(IsOpen<PopupAlpacaRunTutorial>()) << "who comes for the first time tries it";
    const std::int32_t attempts = Owned(EventAlpacaRun::AttemptsItemId);
    game.TapOn("testRunButton", 2);
    EXPECT_EQ(Owned(EventAlpacaRun::AttemptsItemId), attempts - 1);
    EXPECT_GT(PlayToTheEnd().size(), 0u);
    TapThroughFinds();
    EXPECT_TRUE(game.TryFind("justForFun"));
    game.Tap("closeButton");
    ExpectThePark();
    EXPECT_EQ(Score(), 0);

    GetService<InventoryService>().DecreaseInventoryItemStackable(EventAlpacaRun::AttemptsItemId,
                                                                  attempts - 1);
    popups.OpenPopup<PopupAlpacaRunTutorial>({.EnableTestRun = true});
    game.Seconds(0.5);
    game.Tap("testRunButton");
    game.Seconds(0.5);
    EXPECT_FALSE(IsOpen<PopupAlpacaRunTutorial>()) << "without an attempt there is no run, but a way out";
    EXPECT_FALSE(Race().IsInRun());
}

}  // namespace
