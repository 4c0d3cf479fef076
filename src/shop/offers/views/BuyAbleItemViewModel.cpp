#include "shop/offers/views/BuyAbleItemViewModel.h"

#include "core/items/AmountText.h"
#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "shop/offers/views/OfferBuyButton.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupEventReward.h"

namespace game {

REGISTER(BuyAbleItemViewModel);

void BuyAbleItemViewModel::Setup(const Shared<ItemsOffer>& offer, const BuyAbleOfferItem& item) {
    _offer = offer;
    _item = &item;
    _iconItem->SetSprite(Icons::GetSpriteForItem(item));
    Tween(_iconItem).PunchScale({-0.1f, -0.1f, 0}, 0.5, 2, 0.5f);
    _buyButton->Sell(offer, item.OfferPrice, &item);
    _buyButton->OnBought.Add(this, &BuyAbleItemViewModel::Bought);
    offer->OnOfferBuySuccess.Add(this, &BuyAbleItemViewModel::ShowAmount);
    ShowAmount();
}

void BuyAbleItemViewModel::ShowAmount() {
    const std::string amount = _item->ShowAmount ? AmountText(_item->ItemIdentifier, _item->ItemAmount) : "";
    if (!_item->HasMaxBuyAmount()) return _itemAmount->SetText(amount);
    const std::int32_t left = _offer->GetBuyAbleAmount(*_item);
    const std::string stock = Loca::OutOf(left, _item->MaxBuyAmount);
    _itemAmount->SetText(_item->ShowAmount && _item->ItemAmount > 1 ? stock + " | " + amount : stock);
    _iconItem->SetGrey(left == 0);
}

/// Things that cost no more than a tap fly to their places, so that one can go on buying.
void BuyAbleItemViewModel::Bought() {
    const OfferPriceType paidWith = _item->OfferPrice.OfferPriceType;
    if (paidWith == OfferPriceType::RealMoney || paidWith == OfferPriceType::VideoAd) {
        GetService<PopupService>().OpenPopup<PopupEventReward>({.RewardData = {*_item}}, PopupLayer::Notice);
        return;
    }
    constexpr std::int32_t MostIcons = 10;
    GetService<RewardFlights>().CollectBeautifyReward(
        {_item->ItemIdentifier, std::min(_item->ItemAmount, MostIcons), _item->ItemIcon},
        _iconItem->Position(), false);
}

}  // namespace game
