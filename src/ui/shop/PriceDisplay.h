#pragma once

#include "core/Engine.h"
#include "core/items/Price.h"
#include "engine/base/Shared.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
struct TextStyle;
}  // namespace engine

namespace game {

/// Shows a price with the icon of what it is paid in: "20", "+5" for a gain, and "Free". It sits on a row
/// with both; the prefab "PriceDisplay" is one.
class PriceDisplay : public Component {
 public:
    void SetPrice(const Price& price);
    void SetStyle(const Shared<const TextStyle>& style);

 private:
    Ref<Image> _icon;
    Ref<Text> _label;
    BOOST_DESCRIBE_CLASS(PriceDisplay, (Component), (), (), (_icon, _label))
};

}  // namespace game
