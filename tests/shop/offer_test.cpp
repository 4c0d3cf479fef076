#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "shop/offers/ChainOffer.h"
#include "shop/offers/FlashSaleOffer.h"
#include "shop/offers/OfferService.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

std::int32_t Owned(const std::string& item) {
    return GetService<InventoryService>().GetInventoryItemStackableAmount(item);
}

/// The game with what the shop of players holds.
struct OfferTest : StartedGame {
    OfferTest() : StartedGame("Offers") {
        GetService<StatisticService>().SetStatistic("OpenTarrowin", 2);
        CreditDiamonds();
        game.Seconds(3);
    }

    void CreditDiamonds() { GetService<InventoryService>().IncreaseInventoryItemStackable("Diamond", 1000); }
    template <class T = IOffer>
    T& Offer(const std::string& identifier) {
        return dynamic_cast<T&>(*GetService<OfferService>().Offers().At(identifier));
    }
};

TEST_F(OfferTest, AnOfferOfEachKindCanBeBought) {
    for (const char* identifier : {"Supplies", "FlashSale_Merge", "DailyGift", "StarterPack"})
        EXPECT_TRUE(Offer(identifier).IsActive()) << identifier;

    int coins = Owned("Coin"), diamonds = Owned("Diamond"), energy = Owned("Energy");
    Offer("Supplies").Buy(Offer<ItemsOffer>("Supplies").Items().front());
    EXPECT_EQ(Owned("Coin") - coins, 200);
    EXPECT_EQ(diamonds - Owned("Diamond"), 40);

    Offer("DailyGift").Buy();
    EXPECT_EQ(Owned("Energy") - energy, 25);
}

}  // namespace
