#include "shop/offers/views/ChainOfferViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "shop/offers/ChainOffer.h"
#include "shop/offers/PopupDataOffer.h"
#include "shop/offers/views/ChainStepView.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(ChainOfferViewModel);

void ChainOfferViewModel::Fill(const Shared<IOffer>& offer) {
    const ChainOffer& chain = *offer.As<ChainOffer>();
    _step->Show(*chain.Entry(chain.ActualOfferIndex()));
    _lookButton->OnClicked.Add(this, [this, offer] {
        _lookButton->SetInteractable(false);
        auto& popups = GetService<PopupService>();
        popups.CloseAllPopup();
        popups.OpenPopup(offer->OfferData().PopupPrefab, PopupDataOffer{.Offer = offer});
    });
}

}  // namespace game
