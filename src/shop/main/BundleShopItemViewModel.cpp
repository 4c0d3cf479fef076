#include "shop/main/BundleShopItemViewModel.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "shop/main/ProductButton.h"
#include "shop/main/ShopBanner.h"
#include "shop/main/ShopItemViewInfo.h"

namespace game {

REGISTER(BundleShopItemViewModel);

void BundleShopItemViewModel::SetData(const Shared<const ProductTemplate>& product) {
    _itemTitle->SetText(Loca::Get("Products", product->ProductId));
    _iconItem->SetSprite(product->Icon);
    _banner->Show(product->ShopItemType);
    _buyButton->Sell(product);
    for (auto& payout : product->Payouts) Instantiate(_shopItemVMPrefab, *_container).SetData(payout);
}

}  // namespace game
