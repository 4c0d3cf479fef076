#pragma once

#include "engine/scene/Template.h"
#include "shop/main/ShopFront.h"
#include "ui/popup/Popup.h"

namespace game {

class MainShopFlashSale;
class ShopCategoryViewModel;

/// The shop on the whole screen: the flash sale, where there is one, and a shelf for each category of
/// `ShopService`. It makes room as soon as something has been bought for real money, and at once when that is
/// a `ProductButton` which authors have put into the popup itself.
class PopupMainShop : public Popup<> {
 public:
    PopupManner Manner() const override { return ShopFrontManner(); }

 private:
    void Fill() override;

    Ref<SceneObject> _categoryContainer;
    Template<ShopCategoryViewModel> _shopCategoryVMPrefab;
    Template<MainShopFlashSale> _flashSaleViewModelPrefab;
    BOOST_DESCRIBE_CLASS(PopupMainShop, (BasePopup), (), (),
                         (_categoryContainer, _shopCategoryVMPrefab, _flashSaleViewModelPrefab))
};

}  // namespace game
