#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Random.h"
#include "shop/offers/ChainOffer.h"
#include "shop/offers/DefaultOffer.h"
#include "shop/offers/ItemsOffer.h"
#include "shop/offers/OfferService.h"
#include "shop/store/IAPService.h"
#include "support/Server.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

OfferService& Service() { return GetService<OfferService>(); }

/// The shop on the real server, whose trial store allows payments after a second.
struct OfferMoneyTest : testing::Test, WithLog {
    Server server{{"--allow-after", "1"}};
    Game game{"Offers", server.Uri()};

    OfferMoneyTest() {
        WaitForStore();
        auto& statistics = GetService<StatisticService>();
        statistics.SetStatistic("OpenTarrowin", 2);
        statistics.SetStatistic("merge", 400);
        statistics.SetStatistic("Story_HolidayCamp", 1);
        for (const char* source : {"SourcePlant", "SourceWoodClay"})
            statistics.SetStatistic("Grass_" + std::string(source) + "_lvl_2", 1);
        game.Seconds(3);
    }

    void WaitForStore() {
        ASSERT_TRUE(game.Until([] { return HasStarted() && GetService<IAPService>().IAPInitialized(); }, 60));
        game.Seconds(1);
    }
    static int Owned(const std::string& item) {
        return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
    }
    /// How many payments for it the server has confirmed.
    static int Paid(const std::string& product) {
        return GetService<StatisticService>().GetStatisticAmount("Purchased_" + product);
    }
    /// On the sheet of the store.
    void Choose(const std::string& button) {
        ASSERT_TRUE(game.Until([&] { return game.TryFind("TrialStoreSheet"); }));
        game.Seconds(0.5);
        game.Tap("TrialStoreSheet/" + button);
        EXPECT_TRUE(game.Until([] { return !Service().BuyPending(); }, 30));
    }
};

TEST_F(OfferMoneyTest, TheGoodsComeWithTheMoney) {
    auto& bundle = dynamic_cast<DefaultOffer&>(*Service().Offers().At("FarAwayBundle"));
    const int before = Owned("Diamond");
    std::string heard;
    bundle.OnOfferBuySuccess.Add(&bundle, [&] { heard += "+"; });
    bundle.OnOfferBuyFailed.Add(&bundle, [&] { heard += "-"; });
    for (const char* choice : {"refuseButton", "closeButton", "askButton"}) {
        bundle.Buy();
        Choose(choice);
        EXPECT_EQ(Owned("Diamond"), before) << choice;
    }
    EXPECT_EQ(heard, "---") << "who has to ask for permission can go on meanwhile";
    game.Now = game.Now + TimeSpan::FromHours(49);
    game.Seconds(3);
    EXPECT_FALSE(bundle.IsActive());
    EXPECT_TRUE(game.Until([&] { return Owned("Diamond") == before + 900; }, 600));
    EXPECT_EQ(bundle.Saved().BuyAbleAmount, 0);
    EXPECT_EQ(heard, "---");
}

}  // namespace
