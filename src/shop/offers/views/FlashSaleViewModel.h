#pragma once

#include "shop/offers/FlashSaleOffer.h"
#include "shop/offers/views/ItemCollectionViewModel.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

namespace game {

class OfferPriceDisplay;

/// A shelf whose things change every few hours, or at once for who pays for that.
class FlashSaleViewModel : public ItemCollectionViewModel {
 private:
    void Fill(const Shared<IOffer>& offer) override;
    void Refresh();

    Ref<Text> _description;
    Ref<Button> _buttonBuy;
    Ref<OfferPriceDisplay> _refreshPrice;
    BOOST_DESCRIBE_CLASS(FlashSaleViewModel, (ItemCollectionViewModel), (), (),
                         (_description, _buttonBuy, _refreshPrice))

    Shared<FlashSaleOffer> _sale;
};

}  // namespace game
