#include "core/items/Coin.h"
#include "core/items/CreditItem.h"
#include "core/save/SaveService.h"
#include "engine/base/Random.h"
#include "events/core/EventService.h"
#include "events/spin/wheel/EventWheelOfFortune.h"
#include "park/data/BeautifyObjectData.h"
#include "park/premium/PremiumObjects.h"
#include "shop/offers/ChainOffer.h"
#include "shop/offers/DefaultOffer.h"
#include "shop/offers/ItemsOffer.h"
#include "shop/offers/OfferService.h"
#include "shop/StoreTest.h"
#include "trials/EventSwitches.h"
#include "ui/adverts/AdMediationService.h"
#include "ui/adverts/IAdNetwork.h"
#include "ui/adverts/PopupVideoAd.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

constexpr const char* Watched[] = {"Diamond", "Coin", "AdCoin", "merge_reward_tool_6",
                                   "merge_reward_plant_5"};
constexpr int NestPrice = 90;

/// What the player must have. It lies in the game's own save, so where that loses something, it does, too.
struct Ledger : Owner {
    Map<std::string, int> Due;

    void Give(const CountedItem& item, int times = 1) { Due[item.ItemIdentifier] += item.ItemAmount * times; }
};

/// Somebody who buys, watches and bets all day, while nothing works: answers get lost, the line breaks, the
/// clock jumps, and the game ends at any moment.
struct HardTimes : StoreTest {
    Random Chance;
    Ledger Books;
    Map<std::string, std::vector<OfferItem>> Goods;  // what products give, as their sellers say
    std::vector<OfferItem> WatchedFor;               // by the advert that runs for an offer
    int Ends = 0;

    HardTimes() : StoreTest("Bazaar") {
        Chance.Seed(34);
        UnlockOffers();
        CreditItem("Diamond", 2000);
        CreditItem("AdCoin", 20);
        GetService<EventSwitches>().Offer("WheelOfFortune");
        EXPECT_TRUE(GetService<EventService>().StartEvent("WheelOfFortune"));
        for (auto* item : Watched) Books.Due[item] = Owned(item);
        for (auto& [product, diamonds] : {std::pair("diamonds_1", 100), {"diamonds_2", 220}})
            Goods[product] = {{"Diamond", diamonds}};
        OpenBooks();
        GetService<SaveService>().ExternalSave();
    }

    void OpenBooks() {
        auto& saves = GetService<SaveService>();
        if (saves.HasSaveData("Ledger")) Books.Due = saves.GetSaveData<Map<std::string, int>>("Ledger");
        saves.Keep(&Books, "Ledger", &Ledger::Due);
        auto& adverts = GetService<AdMediationService>();
        adverts.OnAdCoinUsed.Add(&Books, [this] { --Books.Due["AdCoin"], Books.Due["Coin"] += 50; });
        adverts.Need<IAdNetwork>().OnRewarded.Add(&Books, [this] {
            if (WatchedFor.empty()) Books.Due["Coin"] += 50;
            for (auto& item : std::exchange(WatchedFor, {})) Books.Give(item);
        });
    }

    // What the player does

    void BuyProduct() {
        const char* products[] = {"diamonds_1", "diamonds_2", "park_dragon_nest"};
        Purchases().PurchaseProduct(products[Chance.Index(3)]);
        PayOnSheet();
    }
    void PayOnSheet() {
        game.Until([&] { return game.TryFind("TrialStoreSheet"); }, 2);
        if (!game.TryFind("TrialStoreSheet")) return;
        game.Seconds(0.4);
        const char* choices[] = {"payButton", "payButton",    "payButton",  "payButton",
                                 "askButton", "refuseButton", "closeButton"};
        game.Tap(std::string("TrialStoreSheet/") + choices[Chance.Index(std::size(choices))]);
    }
    void BuyOffer() {
        auto& offers = GetService<OfferService>();
        if (offers.BuyPending() || offers.Offers().Empty()) return;
        const auto offer = (offers.Offers().begin() + Chance.Index(offers.Offers().Count()))->second;
        const OfferPrice* price = nullptr;
        const BuyAbleOfferItem* item = nullptr;
        std::vector<OfferItem> sold;
        if (auto items = offer.As<ItemsOffer>(); items && !items->Items().empty()) {
            item = items->Items()[Chance.Index(items->Items().size())];
            price = &item->OfferPrice;
            sold = {*item};
        } else if (auto chain = offer.As<ChainOffer>(); chain && chain->Entry(chain->ActualOfferIndex())) {
            auto* entry = chain->Entry(chain->ActualOfferIndex());
            price = &entry->OfferPrice;
            sold = entry->OfferItems;
        } else if (auto bundle = offer.As<DefaultOffer>()) {
            price = &bundle->OfferData().OfferPrice;
            sold = bundle->OfferData().OfferItems;
        }
        if (!offer->IsActive() || !price || !offer->CanBuy(item)) return;
        if (price->OfferPriceType == OfferPriceType::RealMoney)
            Goods[price->ProductTemplate->ProductId] = sold;
        if (price->OfferPriceType == OfferPriceType::VideoAd) WatchedFor = sold;
        const bool isPaidAtOnce = price->OfferPriceType == OfferPriceType::Free ||
                                  price->OfferPriceType == OfferPriceType::InventoryItem;
        const OfferPrice paid = *price;
        offer->Buy(item);
        if (isPaidAtOnce) {
            for (auto& given : sold) Books.Give(given);
            Books.Due[paid.OfferPriceInventoryItemIdentifier] -= paid.OfferPriceAmount;
        } else if (paid.OfferPriceType == OfferPriceType::RealMoney) {
            PayOnSheet();
        }
    }
    void WatchOrUseTicket() {
        if (GetService<OfferService>().BuyPending() || game.TryFind("StandInAdvert")) return;
        GetService<PopupService>().OpenPopup<PopupVideoAd>(
            {.Placement = AdPlacement(std::string(AdPlacement::Default)), .AdReward = MakeShared<Coin>(50)},
            PopupLayer::Notice);
        game.Seconds(0.5);
        game.Find("PopupVideoAd/videoButton").Need<Button>().OnClicked.Raise();
    }
    void Bet() {
        auto& wheel = *GetService<EventService>().GetEventOfType<EventWheelOfFortune>();
        const SpinKind kind = Chance.Between(0, 2) ? SpinKind::Normal : SpinKind::Premium;
        const int bet = Chance.Between(0, 2) ? 1 : 10;
        const auto spin = wheel.StartSpin(kind, bet);
        if (!spin) return;
        if (kind == SpinKind::Premium) Books.Due["Diamond"] -= bet;
        for (auto& prize : spin->Prizes) Books.Give(prize);
    }
    /// Unless a payment for it waits, as its sheet would say.
    void BuyNestForDiamonds() {
        if (Counted("Preview_Buy_DragonNest") || Purchases().IsWaiting("park_dragon_nest")) return;
        GetService<InventoryService>().DecreaseInventoryItemStackable("Diamond", NestPrice);
        GetService<PremiumObjects>().GivePackage(*App::Content().Get<BeautifyObjectData>("DragonNest"),
                                                 BeautifyObjectPreviewPriceType::InventoryItem);
        Books.Due["Diamond"] -= NestPrice;
        Books.Due["NestForDiamonds"] += 1;
    }

    // What happens to the player

    void JumpInTime() {
        const double hours[] = {-72, -1, 7, 72};
        game.Now = game.Now + TimeSpan::FromHours(hours[Chance.Index(4)]);
    }
    void Leave() {
        game.Minimise();
        game.Frames(Chance.Between(0, 3));
        game.Restore();
    }
    void EndGame() {
        ++Ends;
        WatchedFor.clear();
        if (Chance.Between(0, 3) == 0) {  // without a last save, as with an empty battery
            game.Find("saveService").Destroy();
            game.Frames();
        }
        static const std::vector<std::string> faults[] = {{},
                                                          {"--lose", "store/buy=1"},
                                                          {"--lose", "store/confirm=2"},
                                                          {"--lose", "store/purchases=2"},
                                                          {"--lose", "payment/completed=3"},
                                                          {"--lose", "payment/start=1"},
                                                          {"--lose", "cloudsave/record=3"},
                                                          {"--fail", "payment=500"},
                                                          {"--fail", "store=500"}};
        std::vector<std::string> options = faults[Chance.Index(std::size(faults))];
        options.insert(options.end(), {"--allow-after", "1000000"});
        RestartWith(options);
        OpenBooks();
        game.Until([] { return Purchases().IAPInitialized() || Purchases().HasNoStore(); }, 3);
    }

    void BeAllowed() {
        Allow();
        Leave();  // and come back to what has arrived
    }
    void LoseTheLine() { server.Stop(); }

    void Act() {
        using Self = HardTimes;
        static constexpr void (Self::*Acts[])() = {&Self::BuyProduct,
                                                   &Self::BuyProduct,
                                                   &Self::BuyProduct,
                                                   &Self::BuyOffer,
                                                   &Self::BuyOffer,
                                                   &Self::BuyOffer,
                                                   &Self::WatchOrUseTicket,
                                                   &Self::WatchOrUseTicket,
                                                   &Self::Bet,
                                                   &Self::Bet,
                                                   &Self::BuyNestForDiamonds,
                                                   &Self::JumpInTime,
                                                   &Self::BeAllowed,
                                                   &Self::BeAllowed,
                                                   &Self::Leave,
                                                   &Self::LoseTheLine};
        (this->*Acts[Chance.Index(std::size(Acts))])();
    }
    int Unconfirmed() {
        int all = 0;
        for (auto& [product, goods] : Goods) all += Bought(server, product, "confirmed = 0");
        return all + Bought(server, "park_dragon_nest", "confirmed = 0");
    }
};

TEST_F(HardTimes, DiamondsPaymentsAndGoodsAddUp) {
    while (Ends < 10) {
        for (int i = Chance.Between(4, 10); i > 0; --i) {
            Act();
            game.Frames(Chance.Between(0, 100));
            GetService<PopupService>().CloseAllPopup();
        }
        Chance.Between(0, 3) ? BuyProduct() : Act();  // and at that moment
        game.Frames(Chance.Between(0, 40));
        EndGame();
        ASSERT_FALSE(HasFailure());
    }
    RestartWith({});
    OpenBooks();
    Allow();
    ASSERT_TRUE(game.Until([&] { return game.Seconds(1), Unconfirmed() == 0; }, 100));
    game.Seconds(10);

    const int nests = Bought(server, "park_dragon_nest") + Books.Due["NestForDiamonds"];
    EXPECT_EQ(Counted("Preview_Buy_DragonNest"), std::min(nests, 1));
    Books.Due["Diamond"] += NestPrice * std::max(nests - 1, 0);
    int bought = 0;
    for (auto& [product, goods] : Goods) {
        const int times = Bought(server, product);
        bought += times;
        for (auto& item : goods) Books.Give(item, times);
    }
    for (auto* item : Watched) EXPECT_EQ(Owned(item), Books.Due[item]) << item;
    EXPECT_GT(bought, 4);
    EXPECT_GT(nests, 1);
}

}  // namespace
