#include "shop/offers/Offer.h"

#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "shop/offers/OfferService.h"

namespace game {

bool BaseOffer::IsActive() const {
    auto& data = OfferData();
    // One without an end has no next run to wait for: it is there whenever nothing else is in its way.
    const bool isWaiting = _saved->Deactivated && !data.OfferDuration.IsEndless();
    return !isWaiting && data.IsUnlocked() &&
           data.OfferDuration.IsActive(_saved->OfferDurationSaveData.OfferEndDate) && !IsSoldOut();
}

void BaseOffer::ActivateOffer() {
    ++_saved->ActivatedAmount;
    _saved->Deactivated = false;
    _saved->OfferDurationSaveData.OfferEndDate = OfferData().OfferDuration.GetNextEndTime();
    Refill();
}

void BaseOffer::Pay(const OfferPrice& price, Callback<> give) {
    auto paid = [this, give] {
        try {
            give();
        } catch (...) {
            OnOfferBuyFailed.Raise();  // or whoever is buying would wait for ever
            throw;
        }
        OnOfferBuySuccess.Raise();
    };
    GetService<OfferService>().BuyPrice(price, {this, paid}, {this, [this] { OnOfferBuyFailed.Raise(); }},
                                        OfferData().OfferId());
}

void BaseOffer::Credit(const std::vector<OfferItem>& items, const OfferPrice& price) {
    if (price.PaysOutByItself()) return;
    for (auto& item : items) CreditItem(item.ItemIdentifier, item.ItemAmount);
}

}  // namespace game
