#include "shop/offers/ItemCollectionOffer.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(ItemCollectionOfferData);
REGISTER_SAVED(ItemCollectionOfferSaveData, "Brisvane.Service.Offer.ItemCollectionOfferSaveData, Game");

std::vector<const BuyAbleOfferItem*> ItemCollectionOfferData::Items() const {
    std::vector<const BuyAbleOfferItem*> items;
    for (auto& item : BuyAbleOfferItems) items.push_back(&item);
    return items;
}

ItemCollectionOffer::ItemCollectionOffer(Shared<const ItemCollectionOfferData> data,
                                         const Shared<BaseOfferSaveData>& saved)
    : Offer(std::move(data), saved) {
    AddMissing();
}

/// An update may have brought new ones.
void ItemCollectionOffer::AddMissing() {
    auto& amounts = Record().BuyAbleOfferItemAmounts;
    for (auto& item : OfferData().BuyAbleOfferItems) {
        if (item.HasMaxBuyAmount() && !amounts.Contains(item.UniqueOfferItemId))
            amounts[item.UniqueOfferItemId] = item.MaxBuyAmount;
    }
}

void ItemCollectionOffer::Refill() {
    if (OfferData().ResetAmountsOnActivation) Record().BuyAbleOfferItemAmounts.Clear();
    AddMissing();
}

bool ItemCollectionOffer::CanActivateAgain() const {
    return OfferData().ResetAmountsOnActivation ||
           std::ranges::any_of(OfferData().BuyAbleOfferItems, [&](const BuyAbleOfferItem& item) {
               return !item.HasMaxBuyAmount() || GetBuyAbleAmount(item) > 0;
           });
}

void ItemCollectionOffer::Give(const BuyAbleOfferItem& item) {
    Credit({item}, item.OfferPrice);
    TrackEvent("ItemCollection_Bought_" + item.UniqueOfferItemId);
}

}  // namespace game
