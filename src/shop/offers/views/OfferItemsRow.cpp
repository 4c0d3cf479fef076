#include "shop/offers/views/OfferItemsRow.h"

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "shop/main/ShopItemViewInfo.h"
#include "ui/widgets/ClearAtOnce.h"

namespace game {

REGISTER(OfferItemsRow);

void OfferItemsRow::Show(const std::vector<OfferItem>& items) {
    ClearAtOnce(Object());
    for (auto& item : items) Instantiate(_itemPrefab, Object()).Setup(item);
}

}  // namespace game
