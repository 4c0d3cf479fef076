#include "ui/popups/PopupBuyItem.h"

#include "core/items/Icons.h"
#include "core/items/ItemCatalogue.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/shop/PriceButton.h"

namespace game {

REGISTER(PopupBuyItem);

void PopupBuyItem::Fill() {
    auto& item = Data().RewardItem;
    auto stack = item.As<InventoryItemStackable>();
    _descriptionText->SetText(Loca::Filled(Loca::Get(LocaTable::Popup, "description_buyitem"), "$item$",
                                           ItemCatalogue::Name(item->Identifier)));
    _itemImage->SetSprite(Icons::GetSpriteForItem(item->Identifier));
    _itemAmountText->SetText(stack ? Loca::Number(stack->Amount) : "");
    _buttonBuy->Sell(item, Data().ItemPrice);
    _buttonBuy->OnBought.Add(this, [this] { Data().OnPurchasedItem(*this); });
}

}  // namespace game
