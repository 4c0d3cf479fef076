#pragma once

#include "engine/scene/Template.h"
#include "shop/offers/ItemsOffer.h"
#include "shop/offers/views/OfferViewModel.h"

namespace game {

class BuyAbleItemViewModel;

/// A shelf with a card for each thing that an offer sells by itself.
class ItemCollectionViewModel : public OfferViewModel {
 protected:
    void Fill(const Shared<IOffer>& offer) override;
    /// In place of those that were there.
    void ShowItems();

 private:
    Ref<SceneObject> _container;
    Template<BuyAbleItemViewModel> _itemPrefab;
    BOOST_DESCRIBE_CLASS(ItemCollectionViewModel, (OfferViewModel), (), (), (_container, _itemPrefab))

    Shared<ItemsOffer> _offer;
};

}  // namespace game
