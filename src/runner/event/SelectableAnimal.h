#pragma once

#include <string>
#include <vector>

#include "core/statistics/StatisticCondition.h"
#include "engine/base/Map.h"
#include "engine/content/Asset.h"
#include "engine/paint/Picture.h"
#include "runner/event/AbilityType.h"

namespace game {

struct AbilityLevel {
    std::int32_t Cost = 0;   // to reach it from the one before
    std::int32_t Value = 0;  // metres, hearts, or things in the bag
    OrNone<Sprite> Icon;     // none: that of the level before
    BOOST_DESCRIBE_CLASS(AbilityLevel, (), (Cost, Value, Icon), (), ())
};

/// An animal that runs, with what it can learn; content/runner/animals.json lists them. Its key is that of
/// the animal in the park, which must live there, and of its `DressableAnimal`, as which it is shown.
struct SelectableAnimal : Asset {
    Map<AbilityType, std::vector<AbilityLevel>> Abilities;  // from level 1 on
    StatisticCondition UnlockedBy;  // without a name it runs from the day on which it lives in the park
    BOOST_DESCRIBE_CLASS(SelectableAnimal, (Asset), (Abilities, UnlockedBy), (), ())

    const std::string& Identifier() const { return Name(); }
    bool IsUnlocked() const;
    /// What players can do for it until then.
    std::string LockHint() const;

    // Levels count from 1 to the highest.
    std::int32_t GetAbilityMaxLevel(AbilityType ability) const;
    std::int32_t GetAbilityValue(AbilityType ability, std::int32_t level) const;
    std::int32_t GetAbilityCost(AbilityType ability, std::int32_t level) const;
    Sprite GetAbilityIcon(AbilityType ability, std::int32_t level) const;

    void CheckContent() const;

 private:
    const AbilityLevel* Level(AbilityType ability, std::int32_t level) const;
};

}  // namespace game
