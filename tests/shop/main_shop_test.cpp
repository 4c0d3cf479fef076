#include <algorithm>

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "shop/main/ShopService.h"
#include "shop/store/IAPService.h"
#include "support/Server.h"
#include "support/StartedGame.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// With all that may be in the flash sale in it: four of six at a time, for a day.
struct MainShop : StartedGame {
    MainShop() : StartedGame("Shop") {
        CreditItem("Diamond", 1000 - Owned("Diamond"));
        game.Seconds(0.5);
    }

    static ShopService& Service() { return GetService<ShopService>(); }
    /// What is for sale, and how many of each.
    static std::string Sale() {
        std::string sale;
        for (auto& item : Service().CurrentFlashSaleItems())
            sale += item.Identifier + " " + std::to_string(item.BuyableAmount) + ", ";
        return sale;
    }
    void Open() {
        game.Tap("shop");
        game.Seconds(0.5);
    }
    bool CanPress(const std::string& button) { return game.Get<Button>(button).Interactable(); }
};

TEST_F(MainShop, SellsForDiamondsWhatThePlayerCanPay) {
    Open();
    game.Get<ScrollView>("PopupMainShop/list").SetNormalizedPosition({0, 0});
    game.Frames();
    game.Tap("SupplyCard/costButton");
    EXPECT_EQ(Owned("Diamond"), 960);
    EXPECT_EQ(Owned("Coin"), 450);

    GetService<InventoryService>().DecreaseInventoryItemStackable("Diamond", 921);
    EXPECT_FALSE(CanPress("SupplyCard/costButton"));
    game.Tap("SupplyCard/costButton");
    EXPECT_EQ(Owned("Diamond"), 39);
    CreditItem("Diamond", 1);
    EXPECT_TRUE(CanPress("SupplyCard/costButton"));
}

TEST_F(MainShop, HasNoPricesWithoutAStore) {
    Open();
    EXPECT_EQ(game.Get<Text>("ProductCard/productButton/label").Content(), "Not available");
    EXPECT_FALSE(CanPress("ProductCard/productButton"));
}

TEST(MainShopTest, SellsForRealMoneyAndMakesRoom) {
    Server server;
    Game game("Practised", server.Uri());
    ASSERT_TRUE(game.Until(HasStarted, 60));
    GetService<PopupService>().OpenPopup("PopupMainShop");  // perhaps before the store can be reached
    game.Until([] { return GetService<IAPService>().IAPInitialized(); }, 60);
    game.Seconds(1);
    const std::int32_t before = Owned("Diamond");
    auto pay = [&] {
        game.Until([&] { return game.TryFind("TrialStoreSheet/payButton"); });
        game.Seconds(0.5);
        game.Tap("TrialStoreSheet/payButton");
    };
    EXPECT_EQ(game.Get<Text>("ProductCard/productButton/label").Content(), "$0.99");
    game.Tap("ProductCard/productButton");
    pay();
    EXPECT_TRUE(game.Until([&] { return !game.TryFind("PopupMainShop"); }));
    EXPECT_EQ(Owned("Diamond"), before + 100);

    game.Seconds(1);
    GetService<PopupService>().CloseAllPopup();  // with thanks
    game.Seconds(1);
    GetService<PopupService>().OpenPopup(App::Content().GetPrefab("TrialShop"));
    game.Seconds(1);
    EXPECT_EQ(game.Get<Text>("offerOfTheDay/label").Content(), "$1.99");
    game.Tap("offerOfTheDay");
    game.Seconds(0.5);
    EXPECT_FALSE(game.TryFind("TrialShop")) << "the button stands in the shop itself";
    pay();
    EXPECT_TRUE(game.Until([&] { return Owned("Diamond") == before + 320; }));
}

TEST_F(MainShop, HasNoProductThatNobodyWouldCredit) {
    auto product = MakeShared<ProductTemplate>("coins");
    ShopCategory shelf("Diamonds");
    shelf.Type = ShopCategoryType::RealMoney;
    shelf.PurchasableProducts = {product};
    EXPECT_THROW(shelf.CheckContent(), std::runtime_error) << "it gives nothing";
    product->Payouts = {{.InventoryItemStackableId = "Coin", .Amount = 5}};
    EXPECT_THROW(shelf.CheckContent(), std::runtime_error) << "it waits for its seller";
    product->AutoCreditPayout = true;
    EXPECT_NO_THROW(shelf.CheckContent());
}

TEST_F(MainShop, HasOtherThingsEachDay) {
    EXPECT_EQ(Service().CurrentFlashSaleItems().size(), 4);
    EXPECT_TRUE(Service().BuyFlashSaleItem(Service().CurrentFlashSaleItems()[0].Identifier));
    const std::string first = Sale();
    Restart(TimeSpan::FromHours(23));
    EXPECT_EQ(Sale(), first);
    game.Now = game.Now + TimeSpan::FromHours(1);
    game.Seconds(3);
    EXPECT_NE(Sale(), first);
    EXPECT_EQ(Service().CurrentFlashSaleItems().size(), 4);
}

TEST_F(MainShop, SellsEachThingOfTheDayAFewTimes) {
    for (auto& item : Service().CurrentFlashSaleItems()) {
        SCOPED_TRACE(item.Identifier);
        const bool isSource = item.Identifier.find("source") != std::string::npos;
        EXPECT_EQ(item.BuyableAmount, isSource ? 1 : 2);
        const Price price = Service().GetFlashSaleShopItem(item.Identifier)->BuyPrice;
        const std::int32_t before = Owned(price.ItemIdentifier);
        for (int i = 0; i < item.BuyableAmount; ++i) EXPECT_TRUE(Service().BuyFlashSaleItem(item.Identifier));
        EXPECT_FALSE(Service().BuyFlashSaleItem(item.Identifier));
        EXPECT_EQ(Owned(item.Identifier), item.BuyableAmount) << "the player had none before";
        EXPECT_EQ(before - Owned(price.ItemIdentifier), item.BuyableAmount * price.ItemAmount);
    }
}

TEST_F(MainShop, TakesAThingOutOfTheSale) {
    const auto items = Service().CurrentFlashSaleItems();
    Service().DeleteFlashSaleItem(items[1].Identifier);
    Service().DeleteFlashSaleItem(items[1].Identifier);
    EXPECT_EQ(Service().CurrentFlashSaleItems().size(), items.size() - 1);
    EXPECT_FALSE(Service().BuyFlashSaleItem(items[1].Identifier));
}

/// What is left of it is shown on the same card.
TEST_F(MainShop, WhoTapsOnBuysMoreOfTheSame) {
    Open();
    const auto items = Service().CurrentFlashSaleItems();
    const auto several = std::ranges::find_if(items, [](auto& item) { return item.BuyableAmount > 1; });
    auto& card = game.Find("FlashSaleShelf/container").Child(several - items.begin());
    card.SetName("several");
    game.TapOn("several/buyButton", several->BuyableAmount + 1);
    EXPECT_EQ(Owned(several->Identifier), several->BuyableAmount);
    EXPECT_EQ(game.Get<Text>("several/itemAmount").Content(), "Sold out");
}

TEST_F(MainShop, SwapsAllForAPriceOrAnAdvert) {
    Open();
    std::string before = Sale();
    game.TapOn("FlashSaleShelf/buttonBuy", 3, 8);
    EXPECT_NE(Sale(), before);
    EXPECT_EQ(Owned("Diamond"), 990) << "one choice, however often the finger twitches";
    game.Seconds(0.5);
    EXPECT_TRUE(CanPress("FlashSaleShelf/buttonBuy"));

    before = Sale();
    EXPECT_TRUE(game.Until([&] { return CanPress("FlashSaleShelf/buttonVideo"); }));
    game.Tap("FlashSaleShelf/buttonVideo");
    game.Seconds(6);
    EXPECT_NE(Sale(), before);
    EXPECT_EQ(Owned("Diamond"), 990);

    GetService<InventoryService>().DecreaseInventoryItemStackable("Diamond", 981);
    before = Sale();
    EXPECT_FALSE(Service().BuyFlashSaleRefresh(false));
    EXPECT_EQ(Sale(), before);
}

/// An event that wants something in the sale begins it, and its hours count from then on.
TEST_F(MainShop, LetsOthersChooseWhatIsForSale) {
    auto clay = [] { return std::vector{*Service().GetFlashSaleShopItem("merge_reward_clay_4")}; };
    game.Now = game.Now + TimeSpan::FromHours(20);
    game.Frames();
    auto wanted = clay();
    Service().StartFlashSale(wanted);
    EXPECT_TRUE(wanted.empty());
    const std::string chosen = Sale();
    EXPECT_TRUE(chosen.starts_with("merge_reward_clay_4 2, ")) << chosen;
    game.Now = game.Now + TimeSpan::FromHours(10);
    game.Seconds(3);
    EXPECT_EQ(Sale(), chosen) << "the first day ends, but not theirs";

    int asked = 0;
    Service().OnFlashSaleStart.Add(&Service(), [&] { ++asked; });
    game.Now = game.Now + TimeSpan::FromHours(15);
    game.Seconds(3);
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(Sale(), chosen) << "until they choose";

    RestartWith("merge_reward_clay_4", "merge_reward_clay_9");
    EXPECT_EQ(Service().CurrentFlashSaleItems().size(), 3) << "of what is no longer sold";
}

}  // namespace
