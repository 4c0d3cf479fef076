#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>

#include "core/Engine.h"

namespace game {

/// What an animal can be trained in: how far it runs, how much it bears, and how much it carries. Saves hold
/// the names.
enum class AbilityType : std::int32_t { Shoe, Health, Inventory };
BOOST_DESCRIBE_ENUM(AbilityType, Shoe, Health, Inventory)

inline constexpr AbilityType AbilityTypes[] = {AbilityType::Shoe, AbilityType::Health,
                                               AbilityType::Inventory};

/// What follows its value: "m", or nothing.
std::string GetValueUnit(AbilityType ability);
std::string GetAbilityName(AbilityType ability);

}  // namespace game
