#include "core/GameManager.h"
#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "shop/offers/ChainOffer.h"
#include "shop/offers/OfferService.h"
#include "shop/offers/views/OfferItemsRow.h"
#include "shop/offers/views/PopupShop.h"
#include "shop/starterpack/StarterpackPartViewModel.h"
#include "support/BetweenTicks.h"
#include "support/Server.h"
#include "support/StartedGame.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

std::string ShelvesOf(const Game& game) {
    std::string names;
    auto& shelves = game.Find("PopupShop/shelves");
    for (std::size_t i = 0; i < shelves.ChildCount(); ++i) {
        if (shelves.Child(i).Active()) names += shelves.Child(i).Name() + " ";
    }
    return names;
}

/// The second day, played by finger, with the trial store.
struct OfferViewsTest : testing::Test, WithLog {
    Server server;
    Game game{"OfferShelves", server.Uri()};

    OfferViewsTest() {
        EXPECT_TRUE(game.Until([&] { return game.TryFind("OfferSideEntry"); }, 60));
        game.Seconds(3);
        EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen()) << "it doesn't get in the way";
        game.Tap("OfferSideEntry");
        game.Seconds(1);
    }

    void OpenShop() {
        game.Tap("PopupStarterpack/closeButton");
        game.Seconds(1);
        game.Tap("Diamond/plus");
        game.Seconds(1);
    }
    /// Scrolls there first.
    void Tap(const std::string& what) {
        if (auto* list = game.TryFind("PopupShop/list")) {
            list->Need<ScrollView>().Reveal(*game.Find(what).Area());
            game.Seconds(1);
        }
        game.Tap(what);
    }
    std::string Shelves() const { return ShelvesOf(game); }
    std::string TextOf(const std::string& what) const { return game.Get<Text>(what).Content(); }
};

struct OfferViewsOffline : StartedGame {
    OfferViewsOffline() : StartedGame("OfferShelves") {}
};

TEST_F(OfferViewsOffline, SayThatMoneyBuysNothing) {
    GameManager::Instance->OpenShopPopup("DiamondBundles");
    game.Seconds(2);
    EXPECT_EQ(game.Get<Text>("DiamondShelf/buyButton/label").Content(), "Not available");
}

TEST_F(OfferViewsOffline, OpenNoneByItselfThatMoneyWouldBuy) {
    GetService<StatisticService>().SetStatistic("Story_HolidayCamp", 1);
    game.Seconds(2);
    EXPECT_TRUE(GetService<OfferService>().Offers().At("FarAwayBundle")->IsActive());
    EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
}

TEST_F(OfferViewsOffline, TheShopHasOnlyThoseThatItIsOpenedFor) {
    game.Seconds(2);
    GetService<PopupService>().OpenPopup<PopupShop>(
        {.OfferIds = {"DiamondBundles"}, .OfferTypes = {OfferType::Chain}}, PopupLayer::Shop);
    game.Seconds(1);
    EXPECT_EQ(ShelvesOf(game), "DiamondShelf ChainShelf bundles legalText ");
}

TEST_F(OfferViewsTest, TheShopSellsWhatIsOnItsShelves) {
    OpenShop();
    EXPECT_EQ(Shelves(), "GiftShelf DiamondShelf SupplyShelf SaleShelf ChainShelf bundles legalText ");
    EXPECT_EQ(TextOf("DiamondCard/label"), "$0.99");
    EXPECT_FALSE(game.TryFind("PopupShop/plus")) << "the counters lead nowhere";

    EXPECT_TRUE(game.TryFind("shopMarker")) << "there is a gift";
    const int energy = Owned("Energy");
    Tap("GiftShelf/buyButton");
    EXPECT_EQ(Owned("Energy") - energy, 25);
    game.Seconds(2);
    game.Tap("PopupEventReward/closeButton");
    game.Seconds(1);
    EXPECT_EQ(Shelves(), "DiamondShelf SupplyShelf SaleShelf ChainShelf bundles legalText ");
    EXPECT_FALSE(game.TryFind("shopMarker"));

    const int diamonds = Owned("Diamond"), coins = Owned("Coin");
    Tap("SupplyShelf/buyButton");
    EXPECT_EQ(Owned("Coin") - coins, 200);
    EXPECT_EQ(diamonds - Owned("Diamond"), 40);

    const std::string stock = TextOf("SaleShelf/itemAmount");
    Tap("SaleShelf/buyButton");
    EXPECT_EQ(TextOf("SaleShelf/itemAmount"), std::to_string(std::stoi(stock) - 1) + stock.substr(1));
    const int before = Owned("Diamond");
    Tap("SaleShelf/buttonBuy");
    EXPECT_EQ(before - Owned("Diamond"), 10) << "for other things";

    game.Now = game.Now + TimeSpan::FromHours(25);
    for (int tenths = 0; tenths < 30; ++tenths) {
        game.Seconds(0.1);
        ASSERT_TRUE(game.TryFind("SaleShelf")) << "or all below it would jump";
        EXPECT_NE(TextOf("SaleShelf/description").find_first_of("123456789"), std::string::npos);
    }
    EXPECT_EQ(Shelves(), "GiftShelf DiamondShelf SupplyShelf SaleShelf ChainShelf bundles legalText ")
        << "what begins anew is where it was";

    Tap("lookButton");
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("PopupStarterpack"));
    EXPECT_FALSE(game.TryFind("PopupShop"));
}

TEST_F(OfferViewsTest, BundlesAreSoldAgainAndAgain) {
    OpenShop();
    EXPECT_EQ(game.Find("bundles/container").ChildCount(), 3u);
    for (int bought = 1; bought <= 2; ++bought) {
        Tap("bundles/buyButton");
        game.Seconds(1);
        game.Tap("payButton");
        EXPECT_TRUE(game.Until([&] { return Owned("AdCoin") == 3 * bought; })) << bought;
        game.Seconds(1);
        game.Tap("PopupStandard/closeButton");
        game.Seconds(1);
    }
}

/// Offline and from the board: neither the line to the server nor the park ever rests.
TEST(OfferViewsAtRest, TheOpenShopAllocatesNothingBetweenTicks) {
    Game game("OfferShelves");
    ASSERT_TRUE(game.Until(HasStarted));
    game.Seconds(5);
    GameManager::Instance->StartGameState(GameState::MergeGrid);
    game.Seconds(3);
    for (int i = 0; i < 12; ++i) game.Frame(1);  // whoever still looks out of a burrow in the park goes
    game.Tap("Diamond/plus");
    game.Seconds(3);
    ASSERT_TRUE(game.TryFind("PopupShop/GiftShelf"));
    EXPECT_EQ(AllocationsBetweenTicks(game), 0);
}

TEST_F(OfferViewsTest, AnOfferHasItsButtonBesideTheParkWhileItLasts) {
    game.Tap("PopupStarterpack/closeButton");
    game.Seconds(1);
    game.Tap("OfferSideEntry");
    game.Seconds(1);
    EXPECT_TRUE(game.TryFind("PopupStarterpack"));
    game.Now = game.Now + TimeSpan::FromHours(72);
    game.Seconds(3);
    EXPECT_FALSE(game.TryFind("PopupStarterpack"));
    EXPECT_FALSE(game.TryFind("OfferSideEntry"));
}

/// However a payment ends, and whatever has become of the shelves meanwhile.
TEST_F(OfferViewsTest, TheShopTakesInputAfterEachPayment) {
    OpenShop();
    for (const char* choice : {"refuseButton", "closeButton", "payButton", "askButton"}) {
        SCOPED_TRACE(choice);
        Tap("DiamondShelf/buyButton");
        ASSERT_TRUE(game.Until([&] { return game.TryFind("TrialStoreSheet"); }));
        game.Seconds(0.5);
        game.Now = game.Now + TimeSpan::FromHours(25);  // all that isn't endless begins anew
        game.Seconds(3);
        EXPECT_TRUE(game.TryFind("DiamondShelf/loading")) << "the shop doesn't seem to hang";
        game.Tap("TrialStoreSheet/" + std::string(choice));
        EXPECT_TRUE(game.Until([] { return !GetService<OfferService>().BuyPending(); }, 30));
        game.Seconds(2);
        for (const char* notice : {"PopupEventReward", "PopupStandard"}) {
            EXPECT_FALSE(game.TryFind("PopupEventReward") && game.TryFind("PopupStandard"));
            if (game.TryFind(notice)) game.Tap(std::string(notice) + "/panel/closeButton");
            game.Seconds(1);
        }
        EXPECT_FALSE(game.TryFind("DiamondShelf/loading"));
        const int coins = Owned("Coin");
        Tap("SupplyShelf/buyButton");
        EXPECT_EQ(Owned("Coin") - coins, 200);
        game.Seconds(3);
    }
}

TEST_F(OfferViewsTest, WhatABoxShowsFliesOutOfIt) {
    auto& row = *game.Find("parts").GetInChildren<OfferItemsRow>();
    const Sprite gift = App::Content().Get<ProductTemplate>("offer_season")->Icon;
    row.Show({{"Energy", 5, gift}});
    row.LetFly();
    game.Seconds(0.1);
    auto* flying = game.Find("effectCanvas").GetInChildren<FlyingSparkleEffect>();
    ASSERT_TRUE(flying);
    EXPECT_EQ(flying->Object().GetInChildren<Image>()->Sprite(), gift);
}

/// Nothing jumps, and each box gives what it shows.
TEST_F(OfferViewsTest, TheStarterPackIsOpenedBoxByBox) {
    auto pack = GetService<OfferService>().Offers().At("StarterPack").As<ChainOffer>();
    auto boxes = game.Find("parts").AllInChildren<StarterpackPartViewModel>();
    std::vector<Vector3> places;
    auto look = [&] {
        for (std::size_t i = 0; i < boxes.size(); ++i) {
            auto& box = boxes[i]->Object();
            const Vector3 moved = box.LocalPosition() - places[i];
            if (box.Active() && box.LocalScale().x > 0.1f) EXPECT_LT(moved.Length(), 40);
            places[i] = box.LocalPosition();
        }
    };
    for (auto* box : boxes) {
        box->Object().SetName("box" + std::to_string(places.size()));
        places.push_back(box->Object().LocalPosition());
    }
    const Vector3 firstPlace = places[0];

    for (std::int32_t step = 1; const auto* entry = pack->Entry(step); ++step) {
        SCOPED_TRACE(step);
        std::size_t first = 0;
        while (!(places[first] == firstPlace)) ++first;
        Button& button = *boxes[first]->Object().Find("buyButton")->Get<Button>();
        ASSERT_TRUE(game.Until([&] { return button.Interactable(); }, 60));
        int open = 0;
        for (auto* box : boxes) {
            auto& sold = *box->Object().Find("buyButton");
            open += sold.ActiveInHierarchy() && sold.Get<Button>()->Interactable();
        }
        EXPECT_EQ(open, 1) << "the others are locked";

        std::vector<int> before;
        for (auto& item : entry->OfferItems) before.push_back(Owned(item.ItemIdentifier));
        game.Tap(boxes[first]->Name() + "/buyButton");
        if (step == 2) {  // the first advert is skipped
            game.Seconds(0.5);
            game.Tap("StandInAdvert/closeButton");
            game.Seconds(3);
            game.Tap(boxes[first]->Name() + "/buyButton");
        }
        if (entry->OfferPrice.OfferPriceType == OfferPriceType::RealMoney) {
            ASSERT_TRUE(game.Until([&] { return game.TryFind("TrialStoreSheet"); }));
            game.Seconds(0.5);
            game.Tap("TrialStoreSheet/payButton");
        }
        ASSERT_TRUE(game.Until([&] { return pack->ActualOfferIndex() == step + 1; }, 30));
        for (std::size_t i = 0; i < before.size(); ++i) {
            auto& item = entry->OfferItems[i];
            // These are used at once, not owned.
            if (item.ItemIdentifier == "EndlessEnergy" || item.ItemIdentifier == "merge_inventory_slot")
                continue;
            EXPECT_EQ(Owned(item.ItemIdentifier) - before[i], item.ItemAmount) << item.ItemIdentifier;
        }
        if (entry->OfferPrice.OfferPriceType == OfferPriceType::RealMoney) {
            game.Seconds(2);
            game.Tap("PopupStandard/panel/closeButton");
            game.Seconds(0.5);
            EXPECT_TRUE(game.Find("effectCanvas").GetInChildren<FlyingSparkleEffect>())
                << "the player sees what flies out of the box";
        }
        if (!pack->Entry(step + 1)) break;
        for (int frame = 0; frame < 180; ++frame) {
            game.Frames();
            look();
        }
        game.Seconds(0.5);
    }
    game.Seconds(3);
    EXPECT_FALSE(game.TryFind("PopupStarterpack"));
}

}  // namespace
