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

}  // namespace
