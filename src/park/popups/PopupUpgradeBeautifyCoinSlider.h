#pragma once

#include "core/Engine.h"
#include "core/items/Price.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Slider;
class Text;
}  // namespace engine

namespace game {

/// What a stage costs, and how much of that the player has.
class PopupUpgradeBeautifyCoinSlider : public Component {
 public:
    void Setup(const Price& price);

 private:
    Ref<Image> _itemIcon;
    Ref<Text> _amountText;
    Ref<Slider> _progressSlider;
    BOOST_DESCRIBE_CLASS(PopupUpgradeBeautifyCoinSlider, (Component), (), (),
                         (_itemIcon, _amountText, _progressSlider))
};

}  // namespace game
