#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/save/SaveService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/app/Notifications.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "shop/offers/ChainOffer.h"
#include "shop/offers/DefaultOffer.h"
#include "shop/offers/FlashSaleOffer.h"
#include "shop/offers/OfferService.h"
#include "support/StartedGame.h"
#include "ui/adverts/AdMediationService.h"
#include "ui/adverts/IAdNetwork.h"

using namespace game;

namespace {

SceneObject& Owner() { return App::World().Root(); }
OfferService& Service() { return GetService<OfferService>(); }
void Count(const std::string& what, std::int32_t amount) {
    GetService<StatisticService>().IncreaseStatistic(what, amount);
}
IAdNetwork& Network() { return GetService<AdMediationService>().Need<IAdNetwork>(); }

/// Somebody with a lot of diamonds looks at all that the shop holds on the second day.
struct OfferTest : StartedGame {
    OfferTest() : StartedGame("Offers") {
        Count("OpenTarrowin", 2);
        Count("merge", 400);
        for (const char* source : {"SourcePlant", "SourceWoodClay"})
            Count(std::string("Grass_") + source + "_lvl_2", 1);
        CreditItem("Diamond", 1000);
        game.Seconds(5);
    }

    template <class Kind = IOffer>
    static Kind& Offer(const std::string& identifier) {
        return dynamic_cast<Kind&>(*Service().Offers().At(identifier));
    }
};

struct PaymentCase {
    std::string What;
    OfferPrice Price;
    std::function<void()> Meanwhile;
    std::string Ends;
    double After = 6;  // seconds
};

TEST_F(OfferTest, EachPaymentEndsOnce) {
    const OfferPrice video{.OfferPriceType = OfferPriceType::VideoAd,
                           .Placement = AdPlacement("StarterPack")};
    auto breakOff = [&] {
        game.Seconds(0.1);
        game.Find("StandInAdvert").Destroy();
        Network().OnClosed.Raise("StarterPack");
    };
    const PaymentCase cases[] = {
        {"diamonds", {.OfferPriceAmount = 40}, [] {}, "paid", 0},
        {"too many diamonds", {.OfferPriceAmount = 100'000}, [] {}, "failed", 0},
        {"nothing", {.OfferPriceType = OfferPriceType::Free}, [] {}, "paid", 0},
        {"a video", video, [] {}, "paid"},
        {"a skipped video", video, [&] { game.Seconds(0.1), game.Tap("StandInAdvert/closeButton"); },
         "failed", 9},
        {"a skipped video, and then something else", video,
         [&] {
             game.Seconds(0.1), game.Tap("StandInAdvert/closeButton");
             bool isPaid = false;
             Service().BuyPrice({.OfferPriceAmount = 1}, {&Owner(), [&] { isPaid = true; }}, {});
             EXPECT_TRUE(isPaid);
         },
         "failed", 0},
        {"a video that can't be shown", video, [] { Network().OnShowFailed.Raise("StarterPack", "no"); },
         "failed", 0.1},
        {"a video whose reward is late", video,
         [&] {
             breakOff();
             game.Seconds(5);
             Network().OnRewarded.Raise("StarterPack");
         },
         "paid", 1.1},
        {"a video, and the game ends within a second: the last save has it", video,
         [&] {
             breakOff();
             Network().OnRewarded.Raise("StarterPack");
             GetService<SaveService>().ExternalSave();
         },
         "paid", 0},
        {"a video while somebody else asks for one", video,
         [&] {
             breakOff();
             GetService<AdMediationService>().ShowRewardedAd("ExtraEnergy", nullptr);
         },
         "failed", 0.1},
    };
    for (auto& [what, price, meanwhile, ends, after] : cases) {
        SCOPED_TRACE(what);
        auto isReady = [&, &price = price] {
            return price.OfferPriceType != OfferPriceType::VideoAd || price.CanAfford();
        };
        EXPECT_TRUE(game.Until(isReady, 30));
        std::string heard;
        Service().BuyPrice(price, {&Owner(), [&] { heard += "paid"; }},
                           {&Owner(), [&] { heard += "failed"; }});
        if (heard.empty()) {
            std::string second;
            Service().BuyPrice({.OfferPriceType = OfferPriceType::Free}, {&Owner(), [&] { second = "paid"; }},
                               {&Owner(), [&] { second = "failed"; }});
            EXPECT_EQ(second, "failed") << "one after another";
        }
        meanwhile();
        game.Seconds(after);
        EXPECT_EQ(heard, ends);
        EXPECT_FALSE(Service().BuyPending());
        game.Seconds(5);
        EXPECT_EQ(heard, ends) << "once";
        if (GetService<AdMediationService>().IsRewardPending())
            GetService<AdMediationService>().CollectReward();
    }

    EXPECT_ANY_THROW(Service().BuyPrice({.OfferPriceAmount = 1}, {&Owner(), [] { throw 1; }}, {}));
    EXPECT_FALSE(Service().BuyPending()) << "what fails after the payment keeps nobody from the next";
}

TEST_F(OfferTest, AChainIsBoughtStepByStep) {
    auto& pack = Offer<ChainOffer>("StarterPack");
    for (std::int32_t step = 1; step <= 3; ++step) {
        SCOPED_TRACE(step);
        const OfferItem given = pack.Entry(step)->OfferItems.front();
        const int before = Owned(given.ItemIdentifier);
        EXPECT_TRUE(game.Until([&] { return pack.CanBuy(); }, 30));
        pack.Buy();
        game.Seconds(6);
        EXPECT_EQ(Owned(given.ItemIdentifier) - before, given.ItemAmount);
        EXPECT_EQ(pack.ActualOfferIndex(), step + 1);
    }
}

TEST_F(OfferTest, ASaleChangesWithTime) {
    auto& sale = Offer<FlashSaleOffer>("FlashSale_Merge");
    auto names = [&] {
        std::string all;
        for (auto* item : sale.Items()) all += item->UniqueOfferItemId + " ";
        return all;
    };
    EXPECT_EQ(sale.Items().size(), 4);
    const auto& item = *sale.Items().front();
    const int diamonds = Owned("Diamond");
    for (int left = item.MaxBuyAmount; left > 0; --left) {
        EXPECT_EQ(sale.GetBuyAbleAmount(item), left);
        sale.Buy(&item);
    }
    EXPECT_FALSE(sale.CanBuy(&item));
    sale.Buy(&item);
    EXPECT_EQ(Owned(item.ItemIdentifier), item.MaxBuyAmount);
    EXPECT_EQ(diamonds - Owned("Diamond"), item.MaxBuyAmount * item.OfferPrice.OfferPriceAmount);

    int changes = 0;
    sale.OnOfferRefreshSuccess.Add(&Owner(), [&] { ++changes; });
    const std::string before = names();
    Restart(TimeSpan::FromHours(5));
    auto& restored = Offer<FlashSaleOffer>("FlashSale_Merge");
    game.Seconds(2);
    EXPECT_EQ(restored.Items().size(), 4);
    EXPECT_FALSE(restored.CanBuy(restored.Items().front())) << "what is sold out stays so";
    game.Now = game.Now - TimeSpan::FromDays(3);
    game.Seconds(2);
    EXPECT_LE((restored.Saved().FlashSaleOfferEndTime - game.Now).TotalHours(), 6)
        << "for who puts the clock back";
    game.Now = game.Now + TimeSpan::FromHours(6);
    game.Seconds(2);
    EXPECT_GT(restored.Saved().FlashSaleOfferEndTime, game.Now);
    for (auto* fresh : restored.Items()) EXPECT_EQ(restored.GetBuyAbleAmount(*fresh), fresh->MaxBuyAmount);
    const int rest = Owned("Diamond");
    restored.BuyFlashSaleOfferRefresh();
    EXPECT_EQ(rest - Owned("Diamond"), 10);
}

TEST_F(OfferTest, WhoIsAwayHearsOfTheLastHour) {
    auto notices = [&] {
        game.SetFocused(false);
        int count = 0;
        for (auto& notice : App::Notifications().Scheduled()) count += notice.Title == "Only one more hour!";
        game.SetFocused(true);
        return count;
    };
    EXPECT_EQ(notices(), 1) << "of the starter pack; sale and gift begin again at once";
    game.Now = game.Now + TimeSpan::FromHours(71.5);
    game.Seconds(3);
    EXPECT_TRUE(Offer("StarterPack").IsActive());
    EXPECT_EQ(notices(), 0) << "it would be shown at once";
}

/// Offers that change under the player's hands.
struct TrialOfferTest : StartedGame {
    TrialOfferTest() : StartedGame("TrialEvents") {}

    template <class Kind>
    Kind& Begin(const std::string& identifier) {
        Count(identifier, 1);
        game.Seconds(3);
        return OfferTest::Offer<Kind>(identifier);
    }
};

TEST_F(TrialOfferTest, WhatIsPaidIsGivenWhateverHasBegunAnew) {
    auto& chain = Begin<ChainOffer>("TrialChain");
    auto& sale = Begin<FlashSaleOffer>("TrialSale");
    chain.Buy();
    auto buyWhileAnHourPasses = [&](IOffer& offer, const BuyAbleOfferItem* item) {
        EXPECT_TRUE(game.Until([&] { return offer.CanBuy(item); }, 30));
        const int before = Owned("Coin");
        offer.Buy(item);
        game.Seconds(0.5);
        game.Now = game.Now + TimeSpan::FromHours(1);
        game.Seconds(6);
        return Owned("Coin") - before;
    };
    EXPECT_EQ(buyWhileAnHourPasses(chain, nullptr), 20);
    EXPECT_EQ(chain.ActualOfferIndex(), 1);
    const BuyAbleOfferItem& film = *sale.Items().front();
    EXPECT_EQ(buyWhileAnHourPasses(sale, &film), 300);
    EXPECT_EQ(sale.GetBuyAbleAmount(film), 1) << "it is there anew";

    int changes = 0;
    sale.OnOfferRefreshSuccess.Add(&Owner(), [&] { ++changes; });
    EXPECT_TRUE(game.Until([&] { return sale.OfferData().RefreshOfferPrice->CanAfford(); }, 30));
    sale.BuyFlashSaleOfferRefresh();
    EXPECT_EQ(changes, 0);
    game.Seconds(6);
    EXPECT_EQ(changes, 1) << "for an advert";
    const auto product = App::Content().Get<ProductTemplate>("offer_season");
    const_cast<OfferPrice&>(*sale.OfferData().RefreshOfferPrice) = {
        .OfferPriceType = OfferPriceType::RealMoney, .ProductTemplate = product};
    sale.CreditPurchase(product->ProductId);
    EXPECT_EQ(changes, 2) << "for money, though somebody had to allow that first";
}

TEST_F(TrialOfferTest, WhatAnUpdateAddsCanBeBought) {
    auto& collection = Begin<ItemsOffer>("TrialCollection");
    collection.Buy(collection.Items().front());
    RestartWith(R"("New":3)", R"("Gone":3)");
    auto& updated = OfferTest::Offer<ItemsOffer>("TrialCollection");
    EXPECT_EQ(updated.GetBuyAbleAmount(*updated.Items()[0]), 2);
    EXPECT_EQ(updated.GetBuyAbleAmount(*updated.Items()[1]), 3);
}

/// As after an update that asks for more before it shows an offer.
TEST_F(TrialOfferTest, WhatIsLockedAgainComesBack) {
    auto& collection = Begin<IOffer>("TrialCollection");
    GetService<StatisticService>().SetStatistic("TrialCollection", 0);
    game.Seconds(3);
    EXPECT_FALSE(collection.IsActive());
    Count("TrialCollection", 1);
    EXPECT_TRUE(collection.IsActive());
}

/// Looks in twice a day, at other hours each time, and takes what is free. After the 20th day the clock is
/// put back, which costs a day's gift, and nothing more.
TEST_F(OfferTest, SixWeeksOfTheShop) {
    Random chance;
    chance.Seed(7);
    constexpr int PutBack = 20;
    int looksAtSeason = 0;
    for (int day = 1; day <= 42; ++day) {
        SCOPED_TRACE("day " + std::to_string(day));
        Count("OpenTarrowin", 1);
        Count("merge", 350);
        if (day == 24) Count("Story_HolidayCamp", 1);
        bool wasFree = false;
        for (double hour : {7.5, 19.0}) {
            const int date = day < PutBack ? day : day - 3;
            const DateTime moment = DateTime(2027, 1, 13) + TimeSpan::FromDays(date) +
                                    TimeSpan::FromHours(hour + chance.Between(0.f, 2.5f));
            if (day % 5 == 0) {
                Restart(moment - game.Now);
            } else {
                game.Now = moment;
            }
            game.Seconds(3.5);
            int popups = 0;
            for (auto& [identifier, offer] : Service().Offers()) {
                auto& data = offer->OfferData();
                if (!offer->IsActive()) continue;
                popups += data.ShowPopupOnActivation;
                looksAtSeason += identifier == "SeasonBundle";
                const TimeSpan left = offer->GetSaveData()->OfferDurationSaveData.OfferEndDate - game.Now;
                if (data.OfferDuration.OfferDurationType == OfferDurationType::Duration)
                    EXPECT_LE(left.TotalHours(), data.OfferDuration.DurationInHours) << identifier;
                auto bundle = offer.As<DefaultOffer>();
                if (!bundle || bundle->OfferData().OfferPrice.OfferPriceType != OfferPriceType::Free)
                    continue;
                wasFree |= bundle->CanBuy();
                bundle->Buy();
            }
            EXPECT_LE(popups, 1) << "nothing shouts";
            EXPECT_TRUE(Offer("FlashSale_Merge").IsActive());
        }
        EXPECT_TRUE(wasFree || day == PutBack);
    }
    EXPECT_EQ(looksAtSeason, 10) << "five days";
    EXPECT_FALSE(Offer("StarterPack").IsActive());
}

}  // namespace
