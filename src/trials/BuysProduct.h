#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "shop/store/ProductTemplate.h"

namespace game {

/// For test scenes: a button that buys something for real money, and says what and for how much.
class BuysProduct : public Component {
 public:
    void Created() override;

 private:
    Routine ShowPrice();

    Shared<const ProductTemplate> _product;
    BOOST_DESCRIBE_CLASS(BuysProduct, (Component), (), (), (_product))
};

}  // namespace game
