#pragma once

#include <string>

#include "core/Engine.h"
#include "core/items/Price.h"
#include "engine/base/Shared.h"
#include "engine/scene/Component.h"
#include "engine/text/Fonts.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// Shows a price with the icon of what it is paid in: "20", "+5" for a gain, and "Free". It sits on a row
/// with both; the prefab "PriceDisplay" is one. Where the player pays, content names two styles, and the
/// price looks different as long as they can't.
class PriceDisplay : public Component {
 public:
    void SetPrice(const Price& price);

    void Created() override;

 private:
    /// Buttons have a text of their own for it.
    std::string Free() const;
    void ShowWhetherEnough();

    Ref<Image> _icon;
    Ref<Text> _label;
    OrNone<Shared<const TextStyle>> _style, _styleNotEnough;
    BOOST_DESCRIBE_CLASS(PriceDisplay, (Component), (), (), (_icon, _label, _style, _styleNotEnough))

    Price _price;
};

}  // namespace game
