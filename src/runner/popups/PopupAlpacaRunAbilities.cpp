#include "runner/popups/PopupAlpacaRunAbilities.h"

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "runner/popups/AlpacaRunAbilityUpgrade.h"

namespace game {

REGISTER(PopupAlpacaRunAbilities);

void PopupAlpacaRunAbilities::Fill() {
    for (auto ability : AbilityTypes) {
        auto& row = Instantiate(_abilityUpgradePrefab, *_abilitiesContainer);
        row.Object().SetName(NameOf(ability));
        row.Setup(*Data().CurrentAnimalData, ability);
    }
}

}  // namespace game
