#pragma once

#include "core/Engine.h"
#include "core/items/InventoryItem.h"
#include "core/items/Price.h"
#include "engine/base/Shared.h"
#include "engine/scene/Component.h"

namespace game {

class PriceDisplay;

/// Sells an item for what the player has in the inventory. It sits on a button; the prefab "PriceButton" is
/// one. Where the player lacks something, it leads to the shop instead. `PriceDisplay` only shows a price,
/// and `TarrowinMergeShopService::Pay` takes one without a button.
class PriceButton : public Component {
 public:
    /// The player has the item, and has paid.
    Signal<> OnBought;

    /// Until this is called the button does nothing. It goes on selling until its owner closes it.
    void Sell(Shared<InventoryItem> item, Price price);

    void Created() override;

 private:
    void Buy();

    Ref<PriceDisplay> _face;
    BOOST_DESCRIBE_CLASS(PriceButton, (Component), (), (), (_face))

    Shared<InventoryItem> _item;
    Price _price;
};

}  // namespace game
