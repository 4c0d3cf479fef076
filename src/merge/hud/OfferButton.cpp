#include "merge/hud/OfferButton.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/shop/PriceDisplay.h"

namespace game {

REGISTER(OfferButton);

void OfferButton::Created() {
    Need<Button>().OnClicked.Add(this, [this] { _take(); });
}

void OfferButton::Show(const std::optional<BarOffer>& offer) {
    SetActive(offer.has_value());
    _take = offer ? offer->Take : Callback<>{};
    if (!offer) return;
    _label->SetText(offer->Label);
    _label->SetActive(!offer->Label.empty());
    if (_price) _price->SetActive(offer->Price.has_value());
    if (_price && offer->Price) _price->SetPrice(*offer->Price);
    if (_time) _time->SetText(offer->Time);
    if (_timeRow) _timeRow->SetActive(!offer->Time.empty());
    if (_icon) _icon->SetActive(!offer->Price && offer->Time.empty());
}

}  // namespace game
