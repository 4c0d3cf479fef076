#include "shop/offers/views/OfferSideEntry.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "shop/offers/BaseOfferData.h"
#include "shop/offers/IOffer.h"
#include "shop/offers/PopupDataOffer.h"
#include "shop/offers/views/OfferSign.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(OfferSideEntry);

void OfferSideEntry::Setup(const Shared<IOffer>& offer) {
    _icon->SetSprite(offer->OfferData().IconSprite);
    Need<OfferSign>().Show(offer);
    Need<Button>().OnClicked.Add(this, [offer] {
        GetService<PopupService>().OpenPopup(offer->OfferData().PopupPrefab,
                                             PopupDataOffer{.Type = PopupType::Default, .Offer = offer});
    });
}

}  // namespace game
