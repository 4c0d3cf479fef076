#include "shop/offers/views/OfferButtons.h"

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "shop/offers/OfferService.h"
#include "shop/offers/views/OfferSideEntry.h"

namespace game {

REGISTER(OfferButtons);

void OfferButtons::Created() { ServiceCore::Instance->WhenStarted(this, &OfferButtons::Listen); }

void OfferButtons::Listen() {
    auto& offers = GetService<OfferService>();
    for (auto* change : {&offers.OnOfferUnlocked, &offers.OnOfferActivate, &offers.OnOfferDeactivate})
        change->Add(this, &OfferButtons::Refresh);
    Refresh();
}

void OfferButtons::Refresh() {
    for (auto& [identifier, offer] : GetService<OfferService>().Offers()) {
        auto& button = _buttons[identifier];
        if (!offer->IsActive()) {
            if (button) button->Object().Destroy();
            button = nullptr;
        } else if (!button && offer->OfferData().IconSprite) {
            button = Instantiate(_offerSideEntryPrefab, Object());
            button->Setup(offer);
        }
    }
}

}  // namespace game
