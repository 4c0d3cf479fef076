#pragma once

#include "core/items/CountedItem.h"
#include "engine/scene/Component.h"
#include "shop/main/ShopCategory.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class CostButton;
class ProductButton;
class ShopBanner;

/// A card that sells so many of one item: as a product for real money, or for something that the player has.
class SingleShopItemViewModel : public Component {
 public:
    void SetData(const Shared<const ProductTemplate>& product);
    void SetData(const ShopItem& item);

 private:
    void Show(const CountedItem& item, ShopItemType praise);
    void Buy(const ShopItem& item);

    Ref<Image> _iconItem;
    Ref<Text> _itemAmount;
    Ref<ShopBanner> _banner;
    Ref<ProductButton> _productButton;
    Ref<CostButton> _costButton;
    BOOST_DESCRIBE_CLASS(SingleShopItemViewModel, (Component), (), (),
                         (_iconItem, _itemAmount, _banner, _productButton, _costButton))
};

}  // namespace game
