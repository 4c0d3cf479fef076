#include "shop/offers/views/OfferItemsRow.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Layout.h"
#include "shop/main/ShopItemViewInfo.h"
#include "ui/flights/RewardFlights.h"
#include "ui/widgets/ClearAtOnce.h"

namespace game {

REGISTER(OfferItemsRow);

void OfferItemsRow::Show(const std::vector<OfferItem>& items) {
    ClearAtOnce(Object());
    for (std::size_t i = 0; i < items.size(); ++i) {
        auto& entry = Instantiate(_itemPrefab, Object());
        entry.Setup(items[i]);
        if (_beats) entry.BeatAfter(0.25 * static_cast<double>(i));
    }
    _items = items;
    MakeRoom();
}

void OfferItemsRow::MakeRoom() {
    if (_items.empty()) return;
    Need<Layout>().Arrange();
    const SceneObject &first = Object().Child(0), &last = Object().Child(_items.size() - 1);
    const float width = last.LocalPosition().x - first.LocalPosition().x + first.Area()->Size().x;
    Object().SetLocalScale(std::min(1.0f, Need<Area>().Size().x / width));
}

void OfferItemsRow::LetFly() const {
    // What was there before is gone, so each item has its own child.
    for (std::size_t i = 0; i < _items.size(); ++i)
        GetService<RewardFlights>().CollectBeautifyReward({_items[i].ItemIdentifier, 1, _items[i].ItemIcon},
                                                          Object().Child(i).Position(), false);
}

}  // namespace game
