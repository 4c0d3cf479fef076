#pragma once

#include "core/items/InventoryItem.h"
#include "core/items/Price.h"
#include "engine/base/Callback.h"
#include "engine/base/Shared.h"
#include "ui/popup/Popup.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class PriceButton;

struct PopupBuyItemData {
    PopupType Type = PopupType::Default;
    Shared<InventoryItem> RewardItem;
    Price ItemPrice;
    /// The player has bought it. The popup stays open, unless this closes it.
    Callback<BasePopup&> OnPurchasedItem;
};

/// Sells an item for something else that the player has:
///
///     GetService<PopupService>().OpenPopup<PopupBuyItem>({.RewardItem = MakeShared<Coin>(50),
///                                                         .ItemPrice = {"Diamond", 5},
///                                                         .OnPurchasedItem = {this, ClosePopup}});
class PopupBuyItem : public Popup<PopupBuyItemData> {
 public:
    PopupManner Manner() const override { return {.ClosedBeforeClip = true}; }

 private:
    void Fill() override;

    Ref<Text> _descriptionText, _itemAmountText;
    Ref<Image> _itemImage;
    Ref<PriceButton> _buttonBuy;
    BOOST_DESCRIBE_CLASS(PopupBuyItem, (BasePopup), (), (),
                         (_descriptionText, _itemAmountText, _itemImage, _buttonBuy))
};

}  // namespace game
