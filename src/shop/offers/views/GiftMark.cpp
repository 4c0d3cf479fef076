#include "shop/offers/views/GiftMark.h"

#include <algorithm>

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "shop/offers/OfferService.h"

namespace game {

REGISTER(GiftMark);

namespace {

/// A chain that begins with a gift wants to sell what comes after it.
bool IsGift(const IOffer& offer) {
    return std::ranges::all_of(offer.OfferData().Prices(), [](const OfferPrice* price) {
        return price->OfferPriceType == OfferPriceType::Free;
    });
}

}  // namespace

/// Offers begin and end once a second.
void GiftMark::Created() { GetService<ProcessService>().OnTick.Add(this, &GiftMark::Refresh); }

void GiftMark::Refresh() {
    _shopMarker->SetActive(std::ranges::any_of(GetService<OfferService>().Offers(), [](auto& each) {
        auto& [identifier, offer] = each;
        return IsGift(*offer) && offer->IsActive() && offer->CanBuy();
    }));
}

}  // namespace game
