#include "runner/popups/AlpacaRunAbilityUpgrade.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/window/AlpacaRunStartAbilityButton.h"
#include "shop/main/CostButton.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(AlpacaRunAbilityUpgrade);

void AlpacaRunAbilityUpgrade::Setup(const SelectableAnimal& animal, AbilityType ability) {
    _animal = &animal;
    _type = ability;
    _upgradeButton->Need<Button>().OnClicked.Add(this, &AlpacaRunAbilityUpgrade::Upgrade);
    // What one ability has cost, the others may lack now.
    GetService<EventService>().OnEventUpdated.Add(this, &AlpacaRunAbilityUpgrade::UpdateInfo);
    UpdateInfo();
}

void AlpacaRunAbilityUpgrade::UpdateInfo() {
    _ability->Show(*_animal, _type);
    const auto price = TheRace().GetUpgradePrice(*_animal, _type);
    _upgradeButton->SetActive(price.has_value());
    _maxLevel->SetActive(!price);
    if (price) _upgradeButton->SetPrice(*price);
}

/// The next level costs more, so nobody buys it with the same pair of taps.
void AlpacaRunAbilityUpgrade::Upgrade() {
    if (!TheRace().TryUpgradeAbility(*_animal, _type)) return;
    App::Interface().TakeForNew(_upgradeButton->Need<Button>());
    GetService<SoundService>().PlaySound("Effects", "First_Goal");
    FinishTweens(*_ability);
    Tween(*_ability).PunchScale({0.12f, 0.12f}, 0.35, 2, 0.5f);
}

}  // namespace game
