#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "shop/offers/OfferItem.h"

namespace game {

class ShopItemViewInfo;

/// What is in a bundle or a box, side by side, and smaller where that is much.
class OfferItemsRow : public Component {
 public:
    /// In place of what it has shown.
    void Show(const std::vector<OfferItem>& items);
    /// One icon of each flies to where the player finds the item.
    void LetFly() const;

 private:
    void MakeRoom();

    Template<ShopItemViewInfo> _itemPrefab;
    bool _beats = false;  // their pictures do, one a little later than the other
    BOOST_DESCRIBE_CLASS(OfferItemsRow, (Component), (), (), (_itemPrefab, _beats))

    std::vector<OfferItem> _items;
};

}  // namespace game
