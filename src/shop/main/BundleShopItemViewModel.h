#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "shop/store/ProductTemplate.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class ProductButton;
class ShopBanner;
class ShopItemViewInfo;

/// A card that sells several items together, for real money.
class BundleShopItemViewModel : public Component {
 public:
    void SetData(const Shared<const ProductTemplate>& product);

 private:
    Ref<Text> _itemTitle;
    Ref<Image> _iconItem;
    Ref<SceneObject> _container;
    Ref<ShopBanner> _banner;
    Ref<ProductButton> _buyButton;
    Template<ShopItemViewInfo> _shopItemVMPrefab;
    BOOST_DESCRIBE_CLASS(BundleShopItemViewModel, (Component), (), (),
                         (_itemTitle, _iconItem, _container, _banner, _buyButton, _shopItemVMPrefab))
};

}  // namespace game
