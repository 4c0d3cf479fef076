#include "core/GameManager.h"
#include "engine/base/Contains.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "merge/board/MergeGridService.h"
#include "park/map/BiomeService.h"
#include "runner/popups/PopupAlpacaRunAbilities.h"
#include "runner/popups/PopupAlpacaRunBoosterItems.h"
#include "runner/popups/PopupAlpacaRunStartWarning.h"
#include "runner/popups/PopupAlpacaRunTrackerItems.h"
#include "runner/popups/PopupAlpacaRunTutorial.h"
#include "runner/RaceTest.h"
#include "runner/window/AlpacaRunAlbumItem.h"
#include "shop/offers/views/PopupShop.h"
#include "support/Pictures.h"
#include "ui/popups/PopupEventReward.h"
#include "ui/popups/PopupStandard.h"
#include "ui/ScreenClaim.h"

using namespace game;

namespace {

/// The window of the race, as fingers know it.
struct RaceWindowTest : RaceTest {
    explicit RaceWindowTest(std::string scene = "Race") : RaceTest(std::move(scene)) {
        Begin({2026, 2, 8, 9});
    }

    void OpenWindow() {
        CloseWindow();
        for (auto* done : {"AlpacaRun_FirstStart", "Cutscene_Arrival"})  // which brings Lulu
            GetService<StatisticService>().SetStatistic(done, 1);
        Race().OpenEventPopup();
        game.Seconds(1);
        ASSERT_TRUE(IsOpen<PopupAlpacaRun>());
    }
    std::string TextOf(const char* what) const { return game.Get<Text>(what).Content(); }
    bool CanPress(const char* what) const { return game.Get<Button>(what).Interactable(); }
    void ComeHome() {
        EXPECT_TRUE(game.Until([] { return !GetService<BiomeService>().IsLoading(); }));
        Race().ReturnFromRun();
        EXPECT_TRUE(game.Until([] { return !Race().IsInRun(); }));
    }
};

TEST_F(RaceWindowTest, LeftOpenItDrawsLittle) {
    OpenWindow();
    for (auto* tab : {"startTab", "offerTab", "albumTab", "leaderboardTab"}) {
        game.Tap(tab);
        game.Seconds(1.5);
        EXPECT_LE(PicturesIn(game, 3), 3 * 25) << tab;
    }
}

TEST_F(RaceWindowTest, WhoComesForTheFirstTimeTriesARun) {
    ASSERT_TRUE(game.Until([] {
        if (!IsOpen<PopupAlpacaRun>()) GetService<PopupService>().CloseAllPopup();
        return IsOpen<PopupAlpacaRunTutorial>();
    }));
    game.Seconds(0.5);
    game.TapOn("testRunButton", 2);
    game.Seconds(0.5);
    EXPECT_TRUE(Race().IsInRun() && Race().Choice().IsTestRun);
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
    ComeHome();
    EXPECT_TRUE(game.Until([] { return IsOpen<PopupAlpacaRun>(); }, 3)) << "the window comes back";
    game.Seconds(1);
    EXPECT_FALSE(IsOpen<PopupAlpacaRunTutorial>());
}

TEST_F(RaceWindowTest, AfterARunItWaitsForWhatGoesOnInTheParkAndOpensOnce) {
    OpenWindow();
    game.Tap("startButton");
    game.Seconds(1);
    ASSERT_TRUE(Race().IsInRun());
    ScreenClaim scene(&Race(), {.HoldsPopups = true});
    ComeHome();
    game.Seconds(3);
    EXPECT_FALSE(IsOpen<PopupAlpacaRun>());
    scene = {};
    game.Tap("AlpacaRunButton");
    game.Seconds(1);
    ASSERT_TRUE(IsOpen<PopupAlpacaRun>());
    game.Tap("PopupAlpacaRun/closeButton");
    game.Seconds(2);
    EXPECT_FALSE(IsOpen<PopupAlpacaRun>());
}

TEST_F(RaceWindowTest, FromTheBoardTheWayLeadsThroughThePark) {
    CloseWindow();
    game.Tap("buttonMerge");
    game.Seconds(1);
    OpenWindow();
    game.Tap("startButton");
    game.Seconds(1);
    ASSERT_TRUE(Race().IsInRun());
    ComeHome();
    CloseWindow();
    EXPECT_EQ(GameManager::Instance->GameState(), GameState::Beautify);
    EXPECT_TRUE(game.TryFind("buttonMerge"));
    EXPECT_FALSE(GetService<MergeGridService>().MergeGridActive());
}

TEST_F(RaceWindowTest, WhatLiesOverItClosesFirstAndWhoWaitsComes) {
    OpenWindow();
    game.Tap("Shoe");
    auto& popups = GetService<PopupService>();
    auto next = OkMessage("Next", "");
    next.Type = PopupType::NonStackable;
    popups.OpenPopup<PopupStandard>(next);
    game.Seconds(0.5);
    ASSERT_TRUE(IsOpen<PopupAlpacaRunAbilities>() && !IsOpen<PopupStandard>());
    game.Find("PopupAlpacaRun").Need<BasePopup>().Close();
    game.Seconds(1);
    EXPECT_FALSE(IsOpen<PopupAlpacaRunAbilities>() || IsOpen<PopupAlpacaRun>());
    EXPECT_TRUE(IsOpen<PopupStandard>());
}

TEST_F(RaceWindowTest, WhatFollowsItStays) {
    OpenWindow();
    auto& popups = GetService<PopupService>();
    popups.OnPopupClosed.Add(&Race(), [&] {  // as a dialogue does that is due
        if (!popups.IsAnyPopupOpen()) popups.OpenPopup<PopupStandard>(OkMessage("Next", ""));
    });
    game.Tap("PopupAlpacaRun/closeButton");
    game.Seconds(0.1);
    EXPECT_TRUE(IsOpen<PopupStandard>() && !game.Find("PopupStandard").Need<BasePopup>().IsClosing());
}

TEST_F(RaceWindowTest, TheButtonRunsSellsOrLeadsToTheShop) {
    const struct {
        std::int32_t Attempts, Diamonds;
        bool Runs, Shop;
        std::int32_t AttemptsThen, DiamondsThen;
    } cases[] = {{2, 50, true, false, 1, 50}, {0, 9, false, true, 0, 9}, {0, 10, true, false, 0, 0}};
    std::vector<Vector3> words;
    GetService<BiomeService>().OnBiomeStart.Add(&Race(), [&](const BiomeData& place, BiomeType) {
        if (place.BiomeType == BiomeType::AlpacaRun) words.push_back(game.Find("startButtonText").Position());
    });
    for (auto& [attempts, diamonds, runs, shop, attemptsThen, diamondsThen] : cases) {
        SCOPED_TRACE(testing::Message() << attempts << " attempts, " << diamonds << " diamonds");
        SetOwned(Attempts, attempts);
        SetOwned("Diamond", diamonds);
        OpenWindow();
        EXPECT_EQ(TextOf("attemptsText"), attempts > 0 ? "2/5" : "or free in 2h59m");
        EXPECT_EQ(game.TryFind("startPage/diamonds") != nullptr, attempts == 0)
            << "who pays sees what there is";
        game.TapOn("startButton", 2);
        game.Seconds(1);
        EXPECT_EQ(Race().IsInRun(), runs);
        EXPECT_EQ(IsOpen<PopupShop>(), shop);
        EXPECT_EQ(Owned(Attempts), attemptsThen);
        EXPECT_EQ(Owned("Diamond"), diamondsThen);
        if (runs) ComeHome();
    }
    ASSERT_EQ(words.size(), 2u) << "it melts away without another price";
    EXPECT_EQ(words[0], words[1]) << "also where that was just paid";

    OpenWindow();
    game.Minimise();
    game.Restore(TimeSpan::FromHours(1));
    game.Seconds(1.1);
    EXPECT_EQ(TextOf("attemptsText"), "or free in 1h59m");
}

struct RaceForHorseshoesTest : RaceWindowTest {
    RaceForHorseshoesTest() : RaceWindowTest("RaceForHorseshoes") {}
};

TEST_F(RaceForHorseshoesTest, ARunCostsWhatItsAuthorSays) {
    SetOwned(Attempts, 0);
    SetOwned("Diamond", 100);
    SetOwned(EventAlpacaRun::UpgradeCurrencyItemId, 60);
    OpenWindow();
    game.Tap("startButton");
    game.Seconds(1);
    EXPECT_TRUE(Race().IsInRun());
    EXPECT_EQ(Owned(EventAlpacaRun::UpgradeCurrencyItemId), 10);
    EXPECT_EQ(Owned("Diamond"), 100);
}

/// A run that isn't home in time brings nothing.
TEST_F(RaceWindowTest, TheLastMinutesAskFirst) {
    OpenWindow();
    const auto tapWith = [&](TimeSpan left) {
        game.Now = Race().EndDate() - left;
        game.Tap("startButton");
        game.Seconds(0.5);
    };
    tapWith(TimeSpan::FromMinutes(5));
    EXPECT_TRUE(IsOpen<PopupAlpacaRunStartWarning>());
    game.Tap("cancelButton");
    game.Seconds(0.5);
    EXPECT_FALSE(Race().IsInRun());
    tapWith(TimeSpan::FromMinutes(3));
    game.Tap("confirmButton");
    game.Seconds(0.5);
    EXPECT_TRUE(Race().IsInRun());
    ComeHome();

    OpenWindow();
    SetOwned(Attempts, 0);
    EXPECT_EQ(TextOf("attemptsText"), "0/5") << "the next free one would come too late";
    SetOwned("Diamond", 100);
    game.Now = Race().EndDate();
    game.Tap("startButton");
    game.Seconds(1);
    EXPECT_EQ(Owned("Diamond"), 100) << "for a run that can't begin";
    EXPECT_FALSE(Race().IsInRun());
}

TEST_F(RaceWindowTest, WhatIsTickedGoesAlong) {
    SetOwned("AlpacaRun_Scanner", 2);
    SetOwned("AlpacaRun_Health", 1);
    SetOwned("Diamond", 20);
    OpenWindow();
    for (auto* booster : {"Scanner", "Health", "Scanner"}) {
        game.Tap(std::string("boosterItemsContainer/") + booster);
        game.Seconds(0.6);
    }
    game.Tap("Firefly");
    game.Seconds(0.6);
    ASSERT_TRUE(IsOpen<PopupAlpacaRunBoosterItems>()) << "there is none yet";
    game.TapOn("Firefly/purchaseButton", 4);
    EXPECT_EQ(Owned("AlpacaRun_Firefly"), 2) << "that is what 20 diamonds buy";
    game.Tap("PopupAlpacaRunBoosterItems/closeButton");
    game.Seconds(0.6);
    game.Tap("Firefly");
    game.Seconds(0.6);
    game.Tap("startButton");
    EXPECT_EQ(Race().Choice().Boosters, (std::vector{BoosterItem::Health, BoosterItem::Firefly}));
}

TEST_F(RaceWindowTest, TenBoostersAreEnough) {
    SetOwned("AlpacaRun_Scanner", 9);
    SetOwned("Diamond", 1000);
    OpenWindow();
    game.Tap("Firefly");
    game.Seconds(0.6);
    game.TapOn("Scanner/purchaseButton", 3);
    EXPECT_EQ(Owned("AlpacaRun_Scanner"), 10);
    EXPECT_EQ(Owned("Diamond"), 991);
}

TEST_F(RaceWindowTest, TheTrackerOffersWhatTheAnimalReaches) {
    SetOwned("AlpacaRun_Tracker", 1);
    Race().EventData().UnlockedItems[ItemCategory::Food]["Apple"] = false;
    OpenWindow();
    game.Tap("Tracker");
    game.Seconds(0.6);
    std::vector<std::string> offered;
    for (auto* cell : game.Find("PopupAlpacaRunTrackerItems").AllInChildren<AlpacaRunAlbumItem>())
        offered.push_back(cell->Item()->Identifier());
    // Lulu runs 130 metres: the Ring begins at 100, the Kite at 300.
    EXPECT_TRUE(Contains(offered, "Ring") && Contains(offered, "Umbrella"));
    EXPECT_FALSE(Contains(offered, "Kite") || Contains(offered, "Apple"));
    EXPECT_FALSE(CanPress("submitButton"));
    game.Tap("Letter");
    game.Tap("Ring");
    game.Tap("submitButton");
    game.Seconds(0.6);
    game.Tap("startButton");
    EXPECT_EQ(Race().Choice().TrackerItem, Item("Ring"));
    EXPECT_EQ(Owned("AlpacaRun_Tracker"), 0);
}

TEST_F(RaceWindowTest, AnimalsLearnAndStrangersAreDarkShapes) {
    SetOwned(EventAlpacaRun::UpgradeCurrencyItemId, 600);
    OpenWindow();
    EXPECT_EQ(TextOf("Shoe/abilityValue"), "130m");
    EXPECT_TRUE(CanPress("startButton"));
    game.Tap("Shoe");
    game.Seconds(0.6);
    game.TapOn("PopupAlpacaRunAbilities/Shoe/upgradeButton", 2, 8);
    EXPECT_EQ(Owned(EventAlpacaRun::UpgradeCurrencyItemId), 450) << "the second tap meant the first level";
    SetOwned(EventAlpacaRun::UpgradeCurrencyItemId, 150);
    game.Tap("PopupAlpacaRunAbilities/Health/upgradeButton");
    EXPECT_FALSE(game.TryFind("PopupAlpacaRunAbilities/Inventory/upgradeIndicator"))
        << "nothing is left for it";
    game.Tap("PopupAlpacaRunAbilities/closeButton");
    game.Seconds(0.6);
    EXPECT_EQ(TextOf("Shoe/abilityValue"), "190m");

    game.Tap("selectPreviousAnimal");  // the last one, Rufus
    EXPECT_FALSE(CanPress("startButton"));
    EXPECT_FALSE(game.TryFind("Shoe"));
    EXPECT_TRUE(game.TryFind("lockHint"));
    EXPECT_EQ(Race().EventData().LastSelectedAnimal, "Rufus");
    game.Tap("selectNextAnimal");
    EXPECT_TRUE(CanPress("startButton"));
}

TEST_F(RaceWindowTest, EachDayHasItsPresent) {
    OpenWindow();
    EXPECT_TRUE(game.TryFind("offerTab/mark"));
    game.Tap("offerTab");
    game.Seconds(0.5);
    game.TapOn("freeRewardButton", 2);
    game.Seconds(0.5);
    ASSERT_TRUE(IsOpen<PopupEventReward>());
    game.Seconds(2);
    game.Tap("PopupEventReward/closeButton");
    game.Seconds(1);
    EXPECT_EQ(Owned("AlpacaRun_Firefly"), 1);
    EXPECT_FALSE(game.TryFind("offerTab/mark"));
    EXPECT_FALSE(CanPress("freeRewardButton"));
    EXPECT_EQ(TextOf("freeRewardButton/label"), "14h59m");
    game.Now = {2026, 2, 8, 23, 59, 58};
    game.Seconds(1.1);
    EXPECT_EQ(TextOf("freeRewardButton/label"), "0h0m");
    SetOwned(Attempts, 0);  // their number would stand on the button in the park
    const SceneObject& badge = *game.Find("AlpacaRunButton").Find("badge");
    EXPECT_FALSE(badge.Active());
    game.Seconds(2.2);
    EXPECT_TRUE(CanPress("freeRewardButton") && game.TryFind("offerTab/mark"));
    EXPECT_TRUE(badge.Active());

    game.Now = Race().EndDate() - TimeSpan::FromHours(2);
    game.Frames();
    EXPECT_TRUE(Race().TryClaimFreeReward());
    game.Seconds(1.1);
    EXPECT_FALSE(game.TryFind("freeRewardButton")) << "it would count down to a present that never comes";
}

TEST_F(RaceWindowTest, TheGoodbyeTakesItsPlace) {
    OpenWindow();
    game.Tap("Firefly");
    game.Now = Race().EndDate();
    EXPECT_TRUE(game.Until([] { return IsOpen<PopupAlpacaRunEventEnd>(); }));
    game.Seconds(0.5);
    game.Tap("endButton");
    EXPECT_TRUE(game.Until([] { return !IsOn(); }));
    Race().OpenEventPopup();
    game.Seconds(0.5);
    EXPECT_FALSE(IsOpen<PopupAlpacaRun>());
}

}  // namespace
