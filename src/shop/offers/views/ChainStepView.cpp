#include "shop/offers/views/ChainStepView.h"

#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "shop/offers/views/OfferItemsRow.h"

namespace game {

REGISTER(ChainStepView);

void ChainStepView::Show(const ChainOfferEntry& step) {
    const bool costsMoney = step.OfferPrice.OfferPriceType == OfferPriceType::RealMoney;
    const Metal& metal = costsMoney ? _gold : step.UseSilverFrame ? _silver : _bronze;
    _box->SetSprite(metal.Box);
    if (_cover) _cover->SetSprite(metal.Cover);
    _items->Show(step.OfferItems);
}

}  // namespace game
