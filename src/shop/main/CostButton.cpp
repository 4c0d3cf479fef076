#include "shop/main/CostButton.h"

#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "ui/shop/PriceDisplay.h"
#include "ui/shop/TarrowinMergeShopService.h"

namespace game {

REGISTER(CostButton);

void CostButton::Created() {
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &CostButton::Refresh);
}

void CostButton::SetPrice(const Price& price) {
    _price = price;
    _face->SetPrice(price);
    Refresh();
}

void CostButton::SetSoldOut(bool isSoldOut) {
    _isSoldOut = isSoldOut;
    Refresh();
}

void CostButton::Refresh() {
    const bool canPay = GetService<TarrowinMergeShopService>().CanPay(_price);
    Need<Button>().SetInteractable(canPay && !_isSoldOut);
}

}  // namespace game
