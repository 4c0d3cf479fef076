#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "shop/store/ProductTemplate.h"

namespace engine {
class Text;
}

namespace game {

/// A word of praise on a card of the shop, where its authors have one.
class ShopBanner : public Component {
 public:
    void CheckContent() const;
    void Show(ShopItemType praise);

 private:
    Ref<Text> _label;
    BOOST_DESCRIBE_CLASS(ShopBanner, (Component), (), (), (_label))
};

}  // namespace game
