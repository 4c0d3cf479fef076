#include "ui/shop/PriceButton.h"

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "ui/shop/PriceDisplay.h"
#include "ui/shop/TarrowinMergeShopService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PriceButton);

void PriceButton::Created() { Need<Button>().OnClicked.Add(this, &PriceButton::Buy); }

void PriceButton::Sell(Shared<InventoryItem> item, Price price) {
    _item = std::move(item);
    _price = std::move(price);
    _face->SetPrice(_price);
}

void PriceButton::Buy() {
    if (!_item) return;
    auto& shop = GetService<TarrowinMergeShopService>();
    if (!shop.CanPay(_price)) return GameManager::Instance->OpenShopPopup("DiamondBundles");
    CreditItem(_item);
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    shop.Pay(_price);
    OnBought.Raise();
}

}  // namespace game
