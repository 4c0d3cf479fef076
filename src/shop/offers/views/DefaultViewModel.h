#pragma once

#include "shop/offers/DefaultOffer.h"
#include "shop/offers/views/OfferViewModel.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class OfferBuyButton;
class OfferItemsRow;

/// A bundle on its shelf: what is in it, and how often it can still be bought.
class DefaultViewModel : public OfferViewModel {
 private:
    void Fill(const Shared<IOffer>& offer) override;
    void ShowStock();
    void Bought();

    Ref<Image> _picture;  // that of the offer's own icon, where it has one
    Ref<OfferItemsRow> _items;
    Ref<Text> _stock;
    Ref<OfferBuyButton> _buyButton;
    BOOST_DESCRIBE_CLASS(DefaultViewModel, (OfferViewModel), (), (), (_picture, _items, _stock, _buyButton))

    Shared<DefaultOffer> _offer;
};

}  // namespace game
