#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "runner/event/AbilityType.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

struct SelectableAnimal;

/// What an animal can do of one kind, and a "+" where the player can have it learn more.
class AlpacaRunStartAbilityButton : public Component {
 public:
    void Show(const SelectableAnimal& animal, AbilityType ability);

 private:
    Ref<Image> _abilityIcon;
    Ref<Text> _abilityName, _abilityLevel, _abilityValue;
    Ref<SceneObject> _upgradeIndicator;
    BOOST_DESCRIBE_CLASS(AlpacaRunStartAbilityButton, (Component), (), (),
                         (_abilityIcon, _abilityName, _abilityLevel, _abilityValue, _upgradeIndicator))
};

}  // namespace game
