#pragma once

#include "engine/scene/Component.h"
#include "shop/offers/ItemsOffer.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class OfferBuyButton;

/// A card that sells a single thing of an offer.
class BuyAbleItemViewModel : public Component {
 public:
    void Setup(const Shared<ItemsOffer>& offer, const BuyAbleOfferItem& item);

 private:
    void ShowAmount();
    void Bought();

    Ref<Image> _iconItem;
    Ref<Text> _itemAmount;
    Ref<OfferBuyButton> _buyButton;
    BOOST_DESCRIBE_CLASS(BuyAbleItemViewModel, (Component), (), (), (_iconItem, _itemAmount, _buyButton))

    Shared<ItemsOffer> _offer;
    const BuyAbleOfferItem* _item = nullptr;  // the offer's
};

}  // namespace game
