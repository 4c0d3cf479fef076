#include "shop/offers/ChainOffer.h"
#include "shop/offers/DefaultOffer.h"
#include "shop/offers/OfferService.h"
#include "shop/StoreTest.h"

using namespace game;

namespace {

OfferService& Seller() { return GetService<OfferService>(); }

struct OfferMoneyTest : StoreTest {
    OfferMoneyTest() : StoreTest("Offers") {
        UnlockOffers();
        game.Seconds(3);
    }

    void PayWith(const std::string& choice) {
        Choose(choice);
        EXPECT_TRUE(game.Until([] { return !Seller().BuyPending(); }, 30));
    }
};

TEST_F(OfferMoneyTest, TheGoodsComeWithTheMoney) {
    auto& bundle = dynamic_cast<DefaultOffer&>(*Seller().Offers().At("FarAwayBundle"));
    const int before = Owned("Diamond");
    std::string heard;
    bundle.OnOfferBuySuccess.Add(&bundle, [&] { heard += "+"; });
    bundle.OnOfferBuyFailed.Add(&bundle, [&] { heard += "-"; });
    for (const char* choice : {"refuseButton", "closeButton", "askButton"}) {
        bundle.Buy();
        PayWith(choice);
        EXPECT_EQ(Owned("Diamond"), before) << choice;
    }
    EXPECT_EQ(heard, "---") << "who has to ask for permission can go on meanwhile";
    game.Now = game.Now + TimeSpan::FromHours(49);
    game.Seconds(3);
    EXPECT_FALSE(bundle.IsActive());
    Allow();
    EXPECT_TRUE(game.Until([&] { return Owned("Diamond") == before + 900; }, 20));
    EXPECT_EQ(bundle.Saved().BuyAbleAmount, 0);
    EXPECT_EQ(heard, "---");
}

struct OfferOfDiamonds : StoreTest {
    OfferOfDiamonds() : StoreTest("TrialEvents") {
        GetService<StatisticService>().SetStatistic("TrialDiamonds", 1);
        game.Seconds(3);
    }

    static ChainOffer& Chain() { return dynamic_cast<ChainOffer&>(*Seller().Offers().At("TrialDiamonds")); }
    void ExpectDiamonds(int amount) {
        EXPECT_TRUE(game.Until([&] { return Owned("Diamond") == amount; }, 20));
        game.Seconds(2);
    }
};

TEST_F(OfferOfDiamonds, CountsWhatWasBoughtThere) {
    const int before = Owned("Diamond");
    Chain().Buy();
    Choose("askButton");
    EXPECT_TRUE(game.Until([] { return !Seller().BuyPending(); }, 30));
    game.Restart();
    WaitForStore();
    EXPECT_EQ(Chain().ActualOfferIndex(), 1);
    Allow();
    ExpectDiamonds(before + 100);
    EXPECT_EQ(Chain().ActualOfferIndex(), 2) << "though it came in another game";

    Purchases().PurchaseProduct("diamonds_1");
    Chain().Buy();  // before the store has answered
    Choose("payButton");
    ExpectDiamonds(before + 200);
    EXPECT_EQ(Chain().ActualOfferIndex(), 2) << "those were the shop's";
    EXPECT_FALSE(Seller().BuyPending());

    Chain().Buy();
    Purchases().OnPurchaseInProgress.Add(&Purchases(), [&] { server.Pause(); });
    Choose("payButton");
    ExpectDiamonds(before + 300);
    EXPECT_TRUE(Seller().BuyPending()) << "nobody celebrates before the payment is confirmed";
    game.Quit();
    server.GoOn();
    game.Restart();
    WaitForStore();
    ExpectDiamonds(before + 300);
    EXPECT_EQ(Chain().ActualOfferIndex(), 3);
}

TEST_F(OfferOfDiamonds, CountsWhatWasPaidAlsoAfterOtherTriesThatFailed) {
    const int before = Owned("Diamond");
    RestartWith({"--lose", "store/buy=1", "--lose", "store/purchases=99"});
    WaitForStore();
    Chain().Buy();
    Choose("payButton");
    EXPECT_TRUE(game.Until([] { return !Seller().BuyPending(); }, 30));
    RestartWith({"--fail", "payment=500", "--lose", "store/purchases=99"});
    WaitForStore();
    Chain().Buy();
    EXPECT_TRUE(game.Until([] { return !Seller().BuyPending(); }, 30));
    RestartWith({"--lose", "store/purchases=99"});
    WaitForStore();
    Chain().Buy();
    Choose("closeButton");
    EXPECT_TRUE(game.Until([] { return !Seller().BuyPending(); }, 30));
    RestartWith({});
    WaitForStore();
    ExpectDiamonds(before + 100);
    EXPECT_EQ(Chain().ActualOfferIndex(), 2);
}

}  // namespace
