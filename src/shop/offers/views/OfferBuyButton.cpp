#include "shop/offers/views/OfferBuyButton.h"

#include "core/items/InventoryService.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "shop/offers/OfferService.h"
#include "shop/offers/views/OfferPriceDisplay.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(OfferBuyButton);

void OfferBuyButton::Created() {
    Need<Button>().OnClicked.Add(this, &OfferBuyButton::Buy);
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &OfferBuyButton::Refresh);
    GetService<ProcessService>().OnTick.Add(this, &OfferBuyButton::Refresh);
}

void OfferBuyButton::Sell(Shared<IOffer> offer, const OfferPrice& price, const BuyAbleOfferItem* item) {
    StopListening();
    _offer = std::move(offer);
    _item = item;
    _face->SetPrice(price);
    Refresh();
}

void OfferBuyButton::SetLocked(bool isLocked) {
    _isLocked = isLocked;
    Refresh();
}

void OfferBuyButton::Refresh() {
    if (_offer) Need<Button>().SetInteractable(!_isLocked && _offer->CanBuy(_item));
}

void OfferBuyButton::Buy() {
    if (!_offer || _isLocked || !_offer->CanBuy(_item)) return;
    GetService<OfferService>().StopAwaitingReward();
    _offer->OnOfferBuySuccess.Add(this, &OfferBuyButton::Bought);
    _offer->OnOfferBuyFailed.Add(this, &OfferBuyButton::StopListening);
    _face->SetPaying(true);
    _offer->Buy(_item);
}

void OfferBuyButton::Bought() {
    StopListening();
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    OnBought.Raise();
    Refresh();
}

void OfferBuyButton::StopListening() {
    if (!_offer) return;
    _face->SetPaying(false);
    _offer->OnOfferBuySuccess.Remove(this, &OfferBuyButton::Bought);
    _offer->OnOfferBuyFailed.Remove(this, &OfferBuyButton::StopListening);
}

}  // namespace game
