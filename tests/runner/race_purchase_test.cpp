#include "core/GameManager.h"
#include "runner/RaceTest.h"
#include "shop/StoreTest.h"
#include "ui/popups/PopupEventReward.h"

using namespace game;

namespace {

struct RacePurchaseTest : StoreTest {
    explicit RacePurchaseTest(std::string scene = "Race") : StoreTest(std::move(scene)) {}

    void Visit(DateTime moment) {
        game.Restart(moment - game.Now);
        WaitForStore();
        GetService<StatisticService>().SetStatistic("OpenTarrowin", 100);
    }
};

/// A payment was allowed when the race was over, and the next one begins with nothing from the last.
TEST_F(RacePurchaseTest, WhatComesTooLateIsForTheNextRace) {
    Visit({2027, 1, 17});
    ASSERT_TRUE(AnswerCall(game));
    GetService<PopupService>().CloseAllPopup();
    const std::int32_t attempts = Owned(EventAlpacaRun::AttemptsItemId);
    Purchases().PurchaseProduct("run_outfit");
    Choose("askButton");
    Read(3);
    Visit({2027, 1, 19});
    ASSERT_TRUE(TakeLeave(game));
    Allow();
    Visit({2027, 1, 20});
    ASSERT_TRUE(game.Until([] { return Owned("AlpacaRun_Scanner") == 3; }, 20));
    for (int month : {2, 3}) {
        Visit({2027, month, 8});
        ASSERT_TRUE(month == 2 || TakeLeave(game));
        ASSERT_TRUE(AnswerCall(game));
        EXPECT_EQ(Owned("AlpacaRun_Scanner"), month == 2 ? 3 : 0);
        EXPECT_EQ(Owned(EventAlpacaRun::AttemptsItemId), attempts + (month == 2 ? 3 : 0));
    }
}

struct RaceAndShop : RacePurchaseTest {
    RaceAndShop() : RacePurchaseTest("RaceAndShop") {}
};

/// Who reads it twice thinks that they got it twice.
TEST_F(RaceAndShop, WhatIsBoughtOverTheWindowIsShownOnce) {
    Visit({2027, 1, 10});
    ASSERT_TRUE(AnswerCall(game));
    ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupAlpacaRunTutorial"); }));
    game.Find("PopupAlpacaRunTutorial").Need<BasePopup>().Close();
    game.Seconds(2);
    game.Tap("offerTab");
    GameManager::Instance->OpenShopPopup("DiamondBundles");
    game.Seconds(2);
    game.Tap("DiamondShelf/buyButton");
    Choose("payButton");
    ASSERT_TRUE(game.Until([&] { return game.TryFind("PopupEventReward"); }));
    game.Seconds(2);
    EXPECT_EQ(App::World().Root().AllInChildren<PopupEventReward>().size(), 1u);
}

}  // namespace
