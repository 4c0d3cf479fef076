#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "shop/store/ProductTemplate.h"

namespace engine {
class Text;
}

namespace game {

/// Sells a product for real money: one that content names, `"ProductButton": { "product": "diamonds_1" }`, or
/// that somebody has it `Sell`. The prefab "ProductButton" is one. It can't be pressed until the store can be
/// reached, and says so where the store doesn't know the product. What becomes of the purchase is told by
/// `IAPService`.
class ProductButton : public Component {
 public:
    void Sell(Shared<const ProductTemplate> product);

    void Created() override;

 private:
    void Refresh();

    Ref<Text> _label;
    OrNone<Shared<const ProductTemplate>> _product;
    BOOST_DESCRIBE_CLASS(ProductButton, (Component), (), (), (_label, _product))
};

}  // namespace game
