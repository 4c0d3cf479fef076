#pragma once

#include "engine/scene/Template.h"
#include "ui/popup/Popup.h"

namespace game {

class AlpacaRunAbilityUpgrade;
struct SelectableAnimal;

struct PopupDataAlpacaRunAbilities {
    const SelectableAnimal* CurrentAnimalData = nullptr;  // the content's, which outlives the popup
};

/// What an animal can do, and what it costs to have it learn more.
class PopupAlpacaRunAbilities : public Popup<PopupDataAlpacaRunAbilities> {
 private:
    void Fill() override;

    Ref<SceneObject> _abilitiesContainer;
    Template<AlpacaRunAbilityUpgrade> _abilityUpgradePrefab;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunAbilities, (BasePopup), (), (),
                         (_abilitiesContainer, _abilityUpgradePrefab))
};

}  // namespace game
