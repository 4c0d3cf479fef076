#include "shop/offers/views/DefaultViewModel.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "shop/offers/views/OfferBuyButton.h"
#include "shop/offers/views/OfferItemsRow.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

REGISTER(DefaultViewModel);

void DefaultViewModel::Fill(const Shared<IOffer>& offer) {
    _offer = offer.As<DefaultOffer>();
    auto& data = _offer->OfferData();
    if (data.IconSprite) _picture->SetSprite(data.IconSprite);
    _items->Show(data.OfferItems);
    _buyButton->Sell(offer, data.OfferPrice);
    _buyButton->OnBought.Add(this, &DefaultViewModel::Bought);
    _offer->OnOfferBuySuccess.Add(this, &DefaultViewModel::ShowStock);
    _stock->SetActive(data.MaxBuyAmount > 1);
    ShowStock();
}

void DefaultViewModel::ShowStock() {
    _stock->SetText(Loca::OutOf(_offer->Saved().BuyAbleAmount, _offer->OfferData().MaxBuyAmount));
}

void DefaultViewModel::Bought() {
    GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = _offer->OfferData().OfferItems},
                                                           PopupLayer::Notice);
}

}  // namespace game
