#pragma once

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "runner/event/BoosterItem.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// A booster, and how many of it the player has: a number, or a "+" where there is none yet.
class AlpacaRunStartBoosterItem : public Component {
 public:
    void Show(BoosterItem booster);
    /// Whether it goes along on the next run.
    void Toggle(bool isActive);

 private:
    Ref<Image> _icon, _background;
    Ref<Text> _amount;
    Ref<SceneObject> _amountBadge, _buyBadge, _tick;
    Sprite _activeSprite, _inactiveSprite;
    BOOST_DESCRIBE_CLASS(AlpacaRunStartBoosterItem, (Component), (), (),
                         (_icon, _background, _amount, _amountBadge, _buyBadge, _tick, _activeSprite,
                          _inactiveSprite))
};

}  // namespace game
