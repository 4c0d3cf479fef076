#include "runner/event/SelectableAnimal.h"

#include <algorithm>
#include <stdexcept>

#include "animals/dressing/DressableAnimal.h"
#include "animals/feeding/AnimalData.h"
#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(SelectableAnimal);

bool SelectableAnimal::IsUnlocked() const {
    return UnlockedBy.StatisticName.empty() ? App::Content().Get<AnimalData>(Name())->IsUnlocked()
                                            : UnlockedBy.IsMet();
}

std::string SelectableAnimal::LockHint() const {
    return UnlockedBy.StatisticName.empty() ? Loca::Get("Animal", "Description_Locked_" + Name())
                                            : Loca::Get(LocaTable::AlpacaRun, "locked_" + Name());
}

/// None when the animal can't learn it.
const AbilityLevel* SelectableAnimal::Level(AbilityType ability, std::int32_t level) const {
    auto* levels = Abilities.Find(ability);
    return levels ? &levels->at(static_cast<std::size_t>(level) - 1) : nullptr;
}

std::int32_t SelectableAnimal::GetAbilityMaxLevel(AbilityType ability) const {
    auto* levels = Abilities.Find(ability);
    return levels ? static_cast<std::int32_t>(levels->size()) : 0;
}

std::int32_t SelectableAnimal::GetAbilityValue(AbilityType ability, std::int32_t level) const {
    auto* found = Level(ability, level);
    return found ? found->Value : 0;
}

std::int32_t SelectableAnimal::GetAbilityCost(AbilityType ability, std::int32_t level) const {
    auto* found = Level(ability, level);
    return found ? found->Cost : 0;
}

Sprite SelectableAnimal::GetAbilityIcon(AbilityType ability, std::int32_t level) const {
    auto* found = Level(ability, level);
    if (!found) return {};
    return found->Icon || level == 1 ? Sprite(found->Icon) : GetAbilityIcon(ability, level - 1);
}

void SelectableAnimal::CheckContent() const {
    if (!App::Content().TryGet<AnimalData>(Name()) || !App::Content().TryGet<DressableAnimal>(Name()))
        throw std::runtime_error("only animals run that live in the park and can be dressed");
    CheckText("AlpacaRun", "animal_" + Identifier());  // above its favourites in the album
    if (!UnlockedBy.StatisticName.empty()) CheckText("AlpacaRun", "locked_" + Identifier());
    for (auto ability : AbilityTypes) {
        CheckText("AlpacaRun", "ability_" + NameOf(ability));
        if (GetAbilityMaxLevel(ability) == 0)
            throw std::runtime_error("it needs levels of \"" + NameOf(ability) + "\"");
        if (!GetAbilityIcon(ability, 1))
            throw std::runtime_error("the first level of \"" + NameOf(ability) + "\" needs an icon");
        const auto& levels = Abilities.At(ability);
        if (std::ranges::adjacent_find(levels, std::ranges::greater_equal(), &AbilityLevel::Value) !=
            levels.end())
            throw std::runtime_error("each level of \"" + NameOf(ability) + "\" is better than the last");
    }
}

}  // namespace game
