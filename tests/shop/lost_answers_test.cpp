#include "park/objects/BeautifyObject.h"
#include "park/premium/PremiumObjects.h"
#include "park/service/BeautifyService.h"
#include "shop/StoreTest.h"

using namespace game;

namespace {

struct LostAnswers : StoreTest {
    LostAnswers() : StoreTest("Practised", {}) {}

    int Confirmed() { return Bought(server, "diamonds_1", "confirmed = 1"); }
};

/// Whatever gets lost on the way, who pays gets it once, and reads nothing that has them pay again.
TEST_F(LostAnswers, CostNobodyAPayment) {
    struct Case {
        std::vector<std::string> Server;
        std::string Reads;
        int Paid = 1;
    };
    const Case cases[] = {
        {{"--lose", "store/products=1"}, "Thank you!"},
        {{"--lose", "store/buy=1"}, "Thank you!"},
        {{"--lose", "store/buy=1", "--lose", "store/purchases=3"}, "Almost there, Thank you!"},
        {{"--lose", "payment/completed=2"}, "Thank you!"},
        {{"--lose", "store/confirm=1"}, "Thank you!"},
        {{"--lose", "payment/start=1"}, "That did not work", 0},
        {{"--fail", "payment=500"}, "That did not work", 0},
    };
    for (auto& [options, reads, paid] : cases) {
        SCOPED_TRACE(options.back());
        RestartWith(options);
        WaitForStore();
        const int diamonds = Owned("Diamond"), bought = Confirmed();
        const int counted = Counted("Purchased_diamonds_1");
        Purchases().PurchaseProduct("diamonds_1");
        if (paid) Choose("payButton");
        EXPECT_EQ(Read(80), reads);
        // The next one finds nothing in its way.
        Purchases().PurchaseProduct("diamonds_1");
        if (paid) Choose("payButton");
        Read(15);
        EXPECT_EQ(Owned("Diamond") - diamonds, 200 * paid);
        EXPECT_EQ(Confirmed() - bought, 2 * paid);
        EXPECT_EQ(Counted("Purchased_diamonds_1") - counted, 2 * paid);
    }
}

/// The line breaks at that moment, and comes back with the next start.
TEST_F(LostAnswers, TheNextStartBringsWhatNobodyCouldAnswer) {
    for (const double breaksAfter : {0.0, 0.05, 0.2, 1.0}) {
        SCOPED_TRACE(breaksAfter);
        const int diamonds = Owned("Diamond"), bought = Bought(server, "diamonds_1");
        Purchases().PurchaseProduct("diamonds_1");
        Choose("payButton");
        game.Seconds(breaksAfter);
        server.Stop();
        const std::string read = Read(5);
        EXPECT_EQ(read.find("did not work"), std::string::npos) << read;
        RestartWith({});
        WaitForStore();
        Read(5);
        EXPECT_EQ(Owned("Diamond") - diamonds, 100 * (Bought(server, "diamonds_1") - bought));
        EXPECT_EQ(Bought(server, "diamonds_1", "confirmed = 0"), 0);
    }
}

struct CastleForMoney : StoreTest {
    CastleForMoney() : StoreTest("Premium") { game.Seconds(2); }

    static BeautifyObject& Castle() { return *GetService<BeautifyService>().FindObject("Castle"); }
    void Look() {
        GetService<BeautifyService>().OnBeautifyPreview.Raise(Castle());
        game.Seconds(8);  // until the last of its buttons is there
    }
    bool CanPay() const {
        return game.TryFind("buyButtonInventory") || game.TryFind("buyButtonVideo") ||
               game.TryFind("buyButtonIAP");
    }
};

TEST_F(CastleForMoney, CanBePaidInNoOtherWayWhileAPaymentWaits) {
    Look();
    EXPECT_TRUE(CanPay());
    game.Tap("buyButtonIAP");
    Choose("askButton");
    EXPECT_EQ(Read(3), "Almost there");
    for (bool isNextGame : {false, true}) {
        SCOPED_TRACE(isNextGame);
        if (isNextGame) {
            game.Restart();
            WaitForStore();
            game.Seconds(3);
            Look();
        }
        EXPECT_FALSE(CanPay());
        EXPECT_TRUE(game.TryFind("PopupBeautifyObjectPreview/waiting"));
    }
    const std::string notice = "SERVER purchase pending";
    EXPECT_EQ(Logged.find(notice), Logged.rfind(notice)) << "though the store says it every ten seconds";
    Allow();
    EXPECT_EQ(Read(20), "Thank you!");
    EXPECT_FALSE(game.TryFind("PopupBeautifyObjectPreview"));
    EXPECT_EQ(Counted("Preview_Buy_Castle"), 1);
    EXPECT_EQ(Owned("Diamond"), 1000);
}

/// Bought for diamonds on another device, or before the save was lost that knew of the payment.
TEST_F(CastleForMoney, APaymentThatComesTooLateIsWorthItsDiamonds) {
    Purchases().PurchaseProduct("park_castle");
    Choose("askButton");
    Read(3);
    GetService<PremiumObjects>().GivePackage(*Castle().BeautifyObjectData(),
                                             BeautifyObjectPreviewPriceType::InventoryItem);
    game.Quit();
    Allow();
    game.Restart();
    ASSERT_TRUE(game.Until([&] { return HasStarted() && !game.TryFind("loadingScreen"); }, 60));
    EXPECT_NE(Title(), "That is yours already") << "the loading screen would stay behind it";
    const std::string read = Read(10);
    EXPECT_NE(read.find("That is yours already"), std::string::npos) << read;
    EXPECT_EQ(Owned("Diamond"), 1450);
    EXPECT_EQ(Counted("Preview_Buy_Castle"), 1);
}

}  // namespace
