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

struct BeautifyCost;

/// What a stage costs, or asks to be done, and how much of that the player has.
class PopupUpgradeBeautifyCoinSlider : public Component {
 public:
    void Setup(const Price& price);
    void Setup(const BeautifyCost& count);

 private:
    void Show(const Sprite& icon, std::int32_t reached, std::int32_t needed);

    Ref<Image> _itemIcon;
    Ref<Text> _amountText;
    Ref<Slider> _progressSlider;
    BOOST_DESCRIBE_CLASS(PopupUpgradeBeautifyCoinSlider, (Component), (), (),
                         (_itemIcon, _amountText, _progressSlider))
};

}  // namespace game
