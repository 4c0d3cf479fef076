#include "shop/offers/views/OfferPriceDisplay.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "shop/store/IAPService.h"
#include "ui/adverts/AdMediationService.h"

namespace game {

REGISTER(OfferPriceDisplay);

namespace {

std::string InMoney(const ProductTemplate& product) {
    auto& store = GetService<IAPService>();
    if (!store.IAPInitialized() && !store.HasNoStore())
        return Loca::Get(LocaTable::Shop, "btn_buy_iap_loading");
    auto* known = store.GetProductForId(product.ProductId);
    return known ? known->PriceText : Loca::Get(LocaTable::Shop, "payment_unavailable");
}

}  // namespace

void OfferPriceDisplay::Created() {
    GetService<IAPService>().OnIAPIInitialized.Add(this, &OfferPriceDisplay::Refresh);
    GetService<ProcessService>().OnTick.Add(this, &OfferPriceDisplay::Refresh);  // adverts load
}

void OfferPriceDisplay::SetPrice(const OfferPrice& price) {
    _price = price;
    if (price.OfferPriceType == OfferPriceType::InventoryItem)
        _icon->SetSprite(
            Icons::GetSpriteForItem(price.OfferPriceInventoryItemIdentifier, price.OfferPriceSprite));
    Refresh();
}

void OfferPriceDisplay::SetPaying(bool isPaying) {
    _isPaying = isPaying;
    if (!isPaying) Refresh();  // else the next tick will do
}

void OfferPriceDisplay::Refresh() {
    if (!_price) return;
    const bool isVideo = _price->OfferPriceType == OfferPriceType::VideoAd;
    const bool isLoading = isVideo && GetService<AdMediationService>().CheckRewardedAdReady(
                                          _price->Placement) == AdPlacementStatus::Loading;
    const bool isPaying = _isPaying && _price->OfferPriceType == OfferPriceType::RealMoney;
    _loading->SetActive(isLoading || isPaying);
    _icon->SetActive(!isLoading && (isVideo || _price->OfferPriceType == OfferPriceType::InventoryItem));
    _label->SetActive(!isVideo && !isPaying);
    if (!isVideo) _label->SetText(Words());
}

std::string OfferPriceDisplay::Words() const {
    switch (_price->OfferPriceType) {
        case OfferPriceType::InventoryItem:
            return Loca::Number(_price->OfferPriceAmount);
        case OfferPriceType::RealMoney:
            return InMoney(*_price->ProductTemplate);
        case OfferPriceType::Free:
            return Loca::Get(LocaTable::Shop, "btn_free");
        case OfferPriceType::VideoAd:
            break;
    }
    return "";
}

}  // namespace game
