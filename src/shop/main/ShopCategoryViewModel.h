#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "shop/main/ShopCategory.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class BundleShopItemViewModel;
class SingleShopItemViewModel;

/// A shelf of the shop: the name of a category, and a card for each thing in it. One that always stands there
/// names its category itself.
class ShopCategoryViewModel : public Component {
 public:
    void SetCategory(const ShopCategory& category);

    void Created() override;

 private:
    Ref<Image> _icon;
    Ref<Text> _title;
    Ref<SceneObject> _container;
    Template<SingleShopItemViewModel> _productPrefab, _itemPrefab;
    Template<BundleShopItemViewModel> _bundlePrefab;
    OrNone<Shared<const ShopCategory>> _category;
    BOOST_DESCRIBE_CLASS(ShopCategoryViewModel, (Component), (), (),
                         (_icon, _title, _container, _productPrefab, _itemPrefab, _bundlePrefab, _category))
};

}  // namespace game
