#pragma once

#include "shop/offers/FlashSaleOffer.h"
#include "shop/offers/views/ItemCollectionViewModel.h"

namespace engine {
class Text;
}

namespace game {

class CostButton;

/// A shelf whose things change every few hours, or at once for who pays for that.
class FlashSaleViewModel : public ItemCollectionViewModel {
 private:
    void Fill(const Shared<IOffer>& offer) override;
    void ShowTime();

    Ref<Text> _description;
    Ref<CostButton> _buttonBuy;
    BOOST_DESCRIBE_CLASS(FlashSaleViewModel, (ItemCollectionViewModel), (), (), (_description, _buttonBuy))

    Shared<FlashSaleOffer> _sale;
};

}  // namespace game
