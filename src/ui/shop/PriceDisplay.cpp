#include "ui/shop/PriceDisplay.h"

#include "core/items/Icons.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/shop/TarrowinMergeShopService.h"

namespace game {

REGISTER(PriceDisplay);

void PriceDisplay::Created() {
    if (_styleNotEnough)
        GetService<InventoryService>().OnInventoryItemChanged.Add(this, &PriceDisplay::ShowWhetherEnough);
}

void PriceDisplay::SetPrice(const Price& price) {
    _price = price;
    bool isFree = !price.IsGain && price.ItemAmount <= 0;
    _icon->SetActive(!isFree);
    _icon->SetSprite(Icons::GetSpriteForItem(price.ItemIdentifier, price.ItemIcon));
    _label->SetText(isFree ? Free() : (price.IsGain ? "+" : "") + Loca::Number(price.ItemAmount));
    ShowWhetherEnough();
}

std::string PriceDisplay::Free() const {
    const bool isOnButton = bool(_styleNotEnough);
    return isOnButton ? Loca::Get(LocaTable::Shop, "btn_free") : Loca::Get(LocaTable::Popup, "free");
}

void PriceDisplay::ShowWhetherEnough() {
    if (!_styleNotEnough) return;
    const bool isEnough = GetService<TarrowinMergeShopService>().CanPay(_price);
    _label->SetStyle(isEnough ? _style : _styleNotEnough);
}

}  // namespace game
