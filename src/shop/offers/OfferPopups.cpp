#include "shop/offers/OfferPopups.h"

#include "core/services/ServiceCore.h"
#include "engine/base/Contains.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "shop/offers/DefaultOffer.h"
#include "shop/offers/OfferService.h"
#include "shop/offers/PopupDataOffer.h"
#include "shop/store/IAPService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(OfferPopups);

namespace {

/// `ShowActive` comes once there is one.
bool LacksStore(const BaseOfferData& offer) {
    auto* bundle = dynamic_cast<const DefaultOfferData*>(&offer);
    return bundle && bundle->OfferPrice.OfferPriceType == OfferPriceType::RealMoney &&
           !GetService<IAPService>().IAPInitialized();
}

}  // namespace

void OfferPopups::AllRegistered() { ServiceCore::Instance->WhenStarted(this, &OfferPopups::Begin); }

void OfferPopups::Begin() {
    auto& offers = GetService<OfferService>();
    for (auto* begin : {&offers.OnOfferUnlocked, &offers.OnOfferActivate})
        begin->Add(this, &OfferPopups::Show);
    auto& purchases = GetService<IAPService>();
    if (purchases.IAPInitialized()) {
        ShowActive();
    } else {
        purchases.OnIAPIInitialized.Add(this, &OfferPopups::ShowActive);
    }
}

void OfferPopups::ShowActive() {
    GetService<IAPService>().OnIAPIInitialized.Remove(this, &OfferPopups::ShowActive);
    for (auto& [identifier, offer] : GetService<OfferService>().Offers()) {
        bool isShown = Contains(_shown, offer);
        if (!isShown) Guarded(*this, [&, &offer = offer] { Show(offer); });
    }
}

void OfferPopups::Show(const Shared<IOffer>& offer) {
    auto& data = offer->OfferData();
    if (!offer->IsActive() || !data.ShowPopupOnActivation || LacksStore(data)) return;
    _shown.push_back(offer);
    const auto open = [offer] {
        if (!offer->IsActive()) return;  // it has ended meanwhile
        GetService<PopupService>().OpenPopup(offer->OfferData().PopupPrefab, PopupDataOffer{.Offer = offer});
    };
    GetService<PopupGate>().Open({this, open});
}

}  // namespace game
