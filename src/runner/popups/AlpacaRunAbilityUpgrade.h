#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "runner/event/AbilityType.h"

namespace game {

class AlpacaRunStartAbilityButton;
class CostButton;
struct SelectableAnimal;

/// An ability with the next level's price, as long as there is one.
class AlpacaRunAbilityUpgrade : public Component {
 public:
    void Setup(const SelectableAnimal& animal, AbilityType ability);

 private:
    void UpdateInfo();
    void Upgrade();

    Ref<AlpacaRunStartAbilityButton> _ability;
    Ref<CostButton> _upgradeButton;
    Ref<SceneObject> _maxLevel;
    BOOST_DESCRIBE_CLASS(AlpacaRunAbilityUpgrade, (Component), (), (), (_ability, _upgradeButton, _maxLevel))

    const SelectableAnimal* _animal = nullptr;  // the content's
    AbilityType _type = AbilityType::Shoe;
};

}  // namespace game
