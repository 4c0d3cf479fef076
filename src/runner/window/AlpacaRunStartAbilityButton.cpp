#include "runner/window/AlpacaRunStartAbilityButton.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"
#include "ui/shop/TarrowinMergeShopService.h"

namespace game {

REGISTER(AlpacaRunStartAbilityButton);

void AlpacaRunStartAbilityButton::Show(const SelectableAnimal& animal, AbilityType ability) {
    const std::int32_t level = TheRace().GetAbilityLevel(animal, ability);
    _abilityIcon->SetSprite(animal.GetAbilityIcon(ability, level));
    _abilityName->SetText(GetAbilityName(ability));
    _abilityLevel->SetText(Loca::Get(LocaTable::AlpacaRun, "ability_level") + Loca::Number(level));
    _abilityValue->SetText(Loca::Number(animal.GetAbilityValue(ability, level)) + GetValueUnit(ability));
    const auto price = TheRace().GetUpgradePrice(animal, ability);
    _upgradeIndicator->SetActive(price && GetService<TarrowinMergeShopService>().CanPay(*price));
}

}  // namespace game
