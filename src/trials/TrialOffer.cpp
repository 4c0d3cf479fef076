#include "trials/TrialOffer.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "shop/offers/OfferService.h"

namespace game {

REGISTER(TrialOfferPopup);
REGISTER(BeginsOffer);

void BeginsOffer::Created() {
    Need<Button>().OnClicked.Add(this, [this] {
        auto offer = MakeShared<TrialOffer>();
        offer->Popup = _popup;
        GetService<OfferService>().OnOfferActivate.Raise(offer);
    });
}

}  // namespace game
