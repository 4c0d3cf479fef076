#include "shop/offers/views/PopupShop.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/ScrollView.h"
#include "shop/offers/OfferService.h"
#include "shop/offers/views/OfferViewModel.h"

namespace game {

REGISTER(PopupShop);

void PopupShop::Fill() {
    auto& service = GetService<OfferService>();
    std::vector<Shared<IOffer>> offers;
    for (auto& [identifier, offer] : service.Offers()) {
        if (offer->IsActive()) offers.push_back(offer);
    }
    std::ranges::stable_sort(offers, {}, [](auto& offer) { return offer->OfferData().Layer; });
    for (auto& offer : offers) Add(offer);
    service.OnOfferActivate.Add(this, &PopupShop::Add);
    service.OnOfferDeactivate.Add(this, &PopupShop::Hide);
}

bool PopupShop::Has(const BaseOfferData& offer) const {
    auto& ids = Data().OfferIds;
    auto& types = Data().OfferTypes;
    return (ids.empty() && types.empty()) || Contains(ids, offer.OfferId()) ||
           Contains(types, offer.OfferType());
}

/// One that has begun anew gets its place again.
void PopupShop::Add(const Shared<IOffer>& offer) {
    auto& data = offer->OfferData();
    if (!data.OfferPrefab || !Has(data)) return;
    auto& view = _views[data.OfferId()];
    std::size_t place = _bundles->SiblingIndex();
    if (view) {
        place = view->Object().SiblingIndex();
        view->SetActive(false);
        view->Object().Destroy();
    }
    view = Instantiate(data.OfferPrefab.As<OfferViewModel>(), *_shelves);
    view->Object().SetSiblingIndex(place);
    view->Setup(offer);
}

/// One that begins anew in a second stays, or all below it would jump up and down under the player's finger.
void PopupShop::Hide(const Shared<IOffer>& offer) {
    if (OfferService::CanBegin(*offer)) return;
    if (auto& view = _views[offer->OfferData().OfferId()]) view->SetActive(false);
}

Routine PopupShop::Opening() {
    co_await Popup::Opening();
    auto* focus = _views.Find(Data().FocusOfferId);
    if (focus && *focus) _list->Reveal(*(*focus)->Object().Area());
}

}  // namespace game
