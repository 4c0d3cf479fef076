#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class CostButton;
struct FlashSaleItem;

/// A card of the flash sale: one thing, and how many of it are left. Its picture floats up and down.
class FlashSaleItemViewModel : public Component {
 public:
    /// Called once.
    void SetData(const FlashSaleItem& item);
    void ShowAmount(std::int32_t left);

 private:
    void Float();

    Ref<Image> _iconItem, _background;
    Ref<Text> _itemAmount;
    Ref<CostButton> _buyButton;
    BOOST_DESCRIBE_CLASS(FlashSaleItemViewModel, (Component), (), (),
                         (_iconItem, _background, _itemAmount, _buyButton))
};

}  // namespace game
