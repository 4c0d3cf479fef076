#pragma once

#include "engine/scene/Component.h"
#include "merge/hud/BarContent.h"

namespace engine {
class Text;
}

namespace game {

class PriceDisplay;

/// A button of the info bar that does one thing for the selected object. It shows what its offer says, and
/// hides when there is none.
class OfferButton : public Component {
 public:
    void Show(const std::optional<BarOffer>& offer);

    void Created() override;

 private:
    Ref<Text> _label;
    Optional<PriceDisplay> _price;
    Optional<Text> _time;
    Optional<SceneObject> _timeRow, _icon;  // the icon is there without a price or a time
    BOOST_DESCRIBE_CLASS(OfferButton, (Component), (), (), (_label, _price, _time, _timeRow, _icon))

    Callback<> _take;
};

}  // namespace game
