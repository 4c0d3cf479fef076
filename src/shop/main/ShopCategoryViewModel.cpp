#include "shop/main/ShopCategoryViewModel.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "shop/main/BundleShopItemViewModel.h"
#include "shop/main/SingleShopItemViewModel.h"

namespace game {

REGISTER(ShopCategoryViewModel);

void ShopCategoryViewModel::Created() {
    if (_category) SetCategory(*_category);
}

void ShopCategoryViewModel::SetCategory(const ShopCategory& category) {
    _icon->SetSprite(category.Icon);
    _title->SetText(Loca::Get(LocaTable::Shop, category.Title()));
    if (category.Type == ShopCategoryType::InGameCurrency) {
        for (auto& item : category.ShopItems) Instantiate(_itemPrefab, *_container).SetData(item);
        return;
    }
    for (auto& product : category.PurchasableProducts) {
        if (product->Payouts.size() > 1) {
            Instantiate(_bundlePrefab, *_container).SetData(product);
        } else {
            Instantiate(_productPrefab, *_container).SetData(product);
        }
    }
}

}  // namespace game
