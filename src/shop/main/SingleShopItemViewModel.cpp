#include "shop/main/SingleShopItemViewModel.h"

#include "core/items/AmountText.h"
#include "core/items/CreditItem.h"
#include "core/items/Icons.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "shop/main/CostButton.h"
#include "shop/main/ProductButton.h"
#include "shop/main/ShopBanner.h"
#include "ui/shop/TarrowinMergeShopService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(SingleShopItemViewModel);

void SingleShopItemViewModel::SetData(const Shared<const ProductTemplate>& product) {
    auto& payout = product->Payouts.at(0);
    Show({payout.InventoryItemStackableId, payout.Amount, product->Icon}, product->ShopItemType);
    _costButton->SetActive(false);
    _productButton->Sell(product);
}

void SingleShopItemViewModel::SetData(const ShopItem& item) {
    Show({item.Identifier, item.Amount, item.Sprite}, item.ShopItemType);
    _productButton->SetActive(false);
    _costButton->SetPrice(item.BuyPrice);
    _costButton->Need<Button>().OnClicked.Add(this, [this, item] { Buy(item); });
}

void SingleShopItemViewModel::Show(const CountedItem& item, ShopItemType praise) {
    _iconItem->SetSprite(Icons::GetSpriteForItem(item));
    _itemAmount->SetText(AmountText(item.ItemIdentifier, item.ItemAmount));
    _banner->Show(praise);
}

void SingleShopItemViewModel::Buy(const ShopItem& item) {
    if (!GetService<TarrowinMergeShopService>().Pay(item.BuyPrice)) return;
    CreditItem(item.Identifier, item.Amount);
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    FinishTweens(_iconItem);
    Tween(_iconItem).PunchScale({0.2f, 0.2f, 0}, 0.5, 4);
}

}  // namespace game
