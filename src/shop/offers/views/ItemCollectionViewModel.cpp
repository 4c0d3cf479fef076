#include "shop/offers/views/ItemCollectionViewModel.h"

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "shop/offers/views/BuyAbleItemViewModel.h"
#include "ui/widgets/ClearAtOnce.h"

namespace game {

REGISTER(ItemCollectionViewModel);

void ItemCollectionViewModel::Fill(const Shared<IOffer>& offer) {
    _offer = offer.As<ItemsOffer>();
    ShowItems();
}

void ItemCollectionViewModel::ShowItems() {
    ClearAtOnce(*_container);
    for (auto* item : _offer->Items()) Instantiate(_itemPrefab, *_container).Setup(_offer, *item);
}

}  // namespace game
