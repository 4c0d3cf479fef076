#include "shop/offers/FlashSaleOffer.h"

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "core/util/BrisvaneExtensions.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "shop/offers/OfferService.h"

namespace game {

REGISTER(FlashSaleOfferData);
REGISTER_SAVED(FlashSaleOfferSaveData, "Brisvane.Service.Offer.FlashSaleOfferSaveData, Game");

bool UnlockAbleBuyAbleOfferItem::IsUnlocked() const {
    return GetService<StatisticService>().GetStatisticAmount(OfferItemUnlockStatisticName) >=
           OfferItemUnlockStatisticAmount;
}

std::vector<const BuyAbleOfferItem*> FlashSaleOfferData::Items() const {
    std::vector<const BuyAbleOfferItem*> items;
    for (auto& item : FlashSaleOfferItems) items.push_back(&item);
    return items;
}

std::vector<const OfferPrice*> FlashSaleOfferData::Prices() const {
    auto prices = ItemsOfferData::Prices();
    if (RefreshOfferPrice) prices.push_back(&*RefreshOfferPrice);
    return prices;
}

FlashSaleOffer::FlashSaleOffer(Shared<const FlashSaleOfferData> data, const Shared<BaseOfferSaveData>& saved)
    : Offer(std::move(data), saved) {
    if (IsNew()) Refresh();
}

void FlashSaleOffer::Refresh() {
    std::vector<const UnlockAbleBuyAbleOfferItem*> candidates;
    for (auto& item : OfferData().FlashSaleOfferItems) {
        if (item.IsUnlocked()) candidates.push_back(&item);
    }
    auto& amounts = Record().BuyAbleOfferItemAmounts;
    amounts.Clear();
    for (auto* item : GetRandomAmount(candidates, OfferData().FlashSaleItemAmount))
        amounts[item->UniqueOfferItemId] = item->MaxBuyAmount;
    Record().FlashSaleOfferEndTime =
        App::Clock().UtcNow() + TimeSpan::FromHours(OfferData().FlashSaleDurationInHours);
}

std::vector<const BuyAbleOfferItem*> FlashSaleOffer::Items() const {
    auto items = OfferData().Items();
    std::erase_if(items, [&](const BuyAbleOfferItem* item) {
        return !Saved().BuyAbleOfferItemAmounts.Contains(item->UniqueOfferItemId);
    });
    return items;
}

void FlashSaleOffer::Tick() {
    const DateTime now = App::Clock().UtcNow();
    const TimeSpan longest = TimeSpan::FromHours(OfferData().FlashSaleDurationInHours);
    DateTime& end = Record().FlashSaleOfferEndTime;
    end = std::min(end, now + longest);  // for who has put the clock back
    if (end > now) return;
    Refresh();
    OnOfferRefreshSuccess.Raise();
}

void FlashSaleOffer::BuyFlashSaleOfferRefresh() {
    if (!OfferData().RefreshPossible()) return OnOfferRefreshFailed.Raise();
    GetService<OfferService>().BuyPrice(
        *OfferData().RefreshOfferPrice, {this, &FlashSaleOffer::RefreshBought},
        {this, [this] { OnOfferRefreshFailed.Raise(); }}, OfferData().OfferId());
}

void FlashSaleOffer::RefreshBought() {
    Refresh();
    OnOfferRefreshSuccess.Raise();
    TrackEvent("FlashSale_Refresh_Bought");
}

void FlashSaleOffer::CreditPurchase(const std::string& productId) {
    auto& refresh = OfferData().RefreshOfferPrice;
    if (refresh && refresh->IsFor(productId)) return RefreshBought();
    ItemsOffer::CreditPurchase(productId);
}

/// What a product pays out by itself comes on top.
void FlashSaleOffer::Give(const BuyAbleOfferItem& item) {
    CreditItem(item.ItemIdentifier, item.ItemAmount);
    TrackEvent("FlashSale_Bought_" + item.UniqueOfferItemId);
}

}  // namespace game
