#pragma once

#include "shop/offers/PopupDataOffer.h"
#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

class OfferBuyButton;
class OfferItemsRow;

/// Sells one bundle. It closes with its offer.
class PopupOffer : public Popup<PopupDataOffer> {
 public:
    PopupManner Manner() const override {
        return {.ClosedBeforeClip = true, .Screen = {.Shows = Canvases{CanvasName::Popup}}};
    }

 private:
    void Fill() override;
    void Bought();

    Ref<OfferItemsRow> _items;
    Ref<SceneObject> _discount;
    Ref<Text> _discountText;
    Ref<OfferBuyButton> _buyButton;
    BOOST_DESCRIBE_CLASS(PopupOffer, (BasePopup), (), (), (_items, _discount, _discountText, _buyButton))
};

}  // namespace game
