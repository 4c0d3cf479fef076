#include "runner/event/AbilityType.h"

#include "core/localization/Loca.h"
#include "engine/describe/NameOf.h"

namespace game {

std::string GetValueUnit(AbilityType ability) {
    return ability == AbilityType::Shoe ? Loca::Get(LocaTable::General, "metres") : "";
}

std::string GetAbilityName(AbilityType ability) {
    return Loca::Get(LocaTable::AlpacaRun, "ability_" + NameOf(ability));
}

}  // namespace game
