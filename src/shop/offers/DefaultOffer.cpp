#include "shop/offers/DefaultOffer.h"

#include <stdexcept>

#include "core/analytics/TrackEvent.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(DefaultOfferData);
REGISTER_SAVED(DefaultOfferSaveData, "Brisvane.Service.Offer.DefaultOfferSaveData, Game");

void DefaultOfferData::CheckContent() const {
    BaseOfferData::CheckContent();
    OfferPrice.CheckFor(OfferItems, MaxBuyAmount);
    if (ResetAmountOnActivation && OfferDuration.IsEndless())
        throw std::runtime_error(
            "without an end it never begins anew: \"ResetAmountOnActivation\" does nothing");
}

DefaultOffer::DefaultOffer(Shared<const DefaultOfferData> data, const Shared<BaseOfferSaveData>& saved)
    : Offer(std::move(data), saved) {
    if (IsNew()) Record().BuyAbleAmount = OfferData().MaxBuyAmount;
}

bool DefaultOffer::IsSoldOut() const { return OfferData().HasMaxBuyAmount() && Saved().BuyAbleAmount <= 0; }

bool DefaultOffer::CanActivateAgain() const { return OfferData().ResetAmountOnActivation || !IsSoldOut(); }

void DefaultOffer::Refill() {
    if (OfferData().ResetAmountOnActivation) Record().BuyAbleAmount = OfferData().MaxBuyAmount;
}

bool DefaultOffer::CanBuy(const BuyAbleOfferItem*) const {
    return !IsSoldOut() && OfferData().OfferPrice.CanAfford();
}

void DefaultOffer::Buy(const BuyAbleOfferItem*) {
    if (!CanBuy()) return OnOfferBuyFailed.Raise();
    Pay(OfferData().OfferPrice, {this, &DefaultOffer::Give});
}

void DefaultOffer::Give() {
    Credit(OfferData().OfferItems, OfferData().OfferPrice);
    if (Saved().BuyAbleAmount > 0) --Record().BuyAbleAmount;
    TrackEvent("OfferBought_" + OfferData().OfferId());
}

void DefaultOffer::CreditPurchase(const std::string&) { Give(); }

}  // namespace game
