#include "shop/offers/views/PopupOffer.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "shop/offers/DefaultOffer.h"
#include "shop/offers/OfferService.h"
#include "shop/offers/views/OfferBuyButton.h"
#include "shop/offers/views/OfferItemsRow.h"
#include "shop/offers/views/OfferSign.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

REGISTER(PopupOffer);

void PopupOffer::Fill() {
    auto& data = Data().Offer.As<DefaultOffer>()->OfferData();
    Need<OfferSign>().Show(Data().Offer);
    _items->Show(data.OfferItems);
    const std::int32_t discount = data.OfferPrice.OfferDiscountValue;
    _discount->SetActive(discount > 0);
    _discountText->SetText(
        Loca::Filled(Loca::Get(LocaTable::Shop, "discount"), "$times$", Loca::Number(discount)));
    _buyButton->Sell(Data().Offer, data.OfferPrice);
    _buyButton->OnBought.Add(this, &PopupOffer::Bought);
    GetService<OfferService>().OnOfferDeactivate.Add(this, [this](const Shared<IOffer>& offer) {
        if (offer == Data().Offer) Close();
    });
}

void PopupOffer::Bought() {
    auto& items = Data().Offer.As<DefaultOffer>()->OfferData().OfferItems;
    GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = items});
    Close();
}

}  // namespace game
