#include "runner/RaceTest.h"
#include "shop/StoreTest.h"

using namespace game;

namespace {

struct RacePurchaseTest : StoreTest {
    RacePurchaseTest() : StoreTest("Race", {"--allow-after", "1000000"}) {}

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

}  // namespace
