#include "shop/main/PopupMainShop.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "shop/main/MainShopFlashSale.h"
#include "shop/main/ProductButton.h"
#include "shop/main/ShopCategoryViewModel.h"
#include "shop/main/ShopService.h"
#include "shop/store/IAPService.h"

namespace game {

REGISTER(PopupMainShop);

void PopupMainShop::Fill() {
    for (auto* button : Object().AllInChildren<ProductButton>())
        button->Need<Button>().OnClicked.Add(this, &PopupMainShop::Close);
    auto& shop = GetService<ShopService>();
    if (!shop.CurrentFlashSaleItems().empty()) Instantiate(_flashSaleViewModelPrefab, *_categoryContainer);
    for (auto& category : shop.GetShopCategories()) {
        if (category->ShowInShop)
            Instantiate(_shopCategoryVMPrefab, *_categoryContainer).SetCategory(*category);
    }
    GetService<IAPService>().OnPurchaseSuccess.Add(this, &PopupMainShop::Close);
}

}  // namespace game
