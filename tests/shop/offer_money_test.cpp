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

/// What the player gets for a price.
struct Sold {
    const OfferPrice* Price;
    std::vector<OfferItem> Items;
};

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

/// Whatever becomes of payments, and of offers meanwhile, the player has what was paid for, once.
TEST_F(OfferMoneyTest, GoodsAndPaymentsAgree) {
    Random chance;
    chance.Seed(3);
    CreditItem("Diamond", 500);
    const std::vector<std::string> watched{"Diamond", "Coin", "AdCoin", "merge_reward_tool_6",
                                           "merge_reward_plant_5"};
    Map<std::string, int> expected;
    for (auto& item : watched) expected[item] = Owned(item);
    Map<std::string, std::vector<OfferItem>> products;
    int bought = 0;

    auto buySomething = [&] {
        const auto offer = (Service().Offers().begin() + chance.Index(Service().Offers().Count()))->second;
        Sold sold{};
        const BuyAbleOfferItem* item = nullptr;
        if (auto items = offer.As<ItemsOffer>(); items && !items->Items().empty()) {
            item = items->Items()[chance.Index(items->Items().size())];
            sold = {&item->OfferPrice, {*item}};
        } else if (auto chain = offer.As<ChainOffer>(); chain && chain->Entry(chain->ActualOfferIndex())) {
            auto* entry = chain->Entry(chain->ActualOfferIndex());
            sold = {&entry->OfferPrice, entry->OfferItems};
        } else if (auto bundle = offer.As<DefaultOffer>()) {
            sold = {&bundle->OfferData().OfferPrice, bundle->OfferData().OfferItems};
        }
        if (!offer->IsActive() || !sold.Price) return;
        const bool isMoney = sold.Price->OfferPriceType == OfferPriceType::RealMoney;
        if (isMoney) products[sold.Price->ProductTemplate->ProductId] = sold.Items;

        Owner ears;
        int successes = 0, failures = 0;
        offer->OnOfferBuySuccess.Add(&ears, [&] { ++successes; });
        offer->OnOfferBuyFailed.Add(&ears, [&] { ++failures; });
        offer->Buy(item);
        if (chance.Between(0, 4) == 0) game.Now = game.Now + TimeSpan::FromHours(7);
        if (isMoney)
            game.Until([&] { return game.TryFind("TrialStoreSheet") || !Service().BuyPending(); }, 30);
        if (game.TryFind("TrialStoreSheet")) {
            const char* choices[] = {"payButton", "payButton", "refuseButton", "closeButton", "askButton"};
            Choose(choices[chance.Index(std::size(choices))]);
        }
        EXPECT_TRUE(game.Until([] { return !Service().BuyPending(); }, 30));
        EXPECT_EQ(successes + failures, 1) << offer->OfferData().OfferId();
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(0.5);
        bought += successes;
        if (!successes || isMoney) return;
        for (auto& given : sold.Items) expected[given.ItemIdentifier] += given.ItemAmount;
        if (sold.Price->OfferPriceType == OfferPriceType::InventoryItem)
            expected["Diamond"] -= sold.Price->OfferPriceAmount;
    };
    for (int i = 0; i < 60; ++i) {
        buySomething();
        if (i % 20 != 19) continue;
        game.Restart(TimeSpan::FromHours(1));
        WaitForStore();
    }
    game.Seconds(5);
    EXPECT_GT(bought, 15);
    for (auto& [product, items] : products) {
        for (auto& item : items) expected[item.ItemIdentifier] += Paid(product) * item.ItemAmount;
    }
    for (auto& item : watched) EXPECT_EQ(Owned(item), expected[item]) << item;
}

}  // namespace
