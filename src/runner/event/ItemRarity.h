#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

#include "core/Engine.h"
#include "engine/paint/Picture.h"

namespace game {

/// How rare a find is, in stars. Rarer ones are worth more.
enum class ItemRarity : std::int32_t { Star1, Star2, Star3, Star4, Star5 };
BOOST_DESCRIBE_ENUM(ItemRarity, Star1, Star2, Star3, Star4, Star5)

/// The number of its stars.
constexpr std::int32_t GetValue(ItemRarity rarity) { return static_cast<std::int32_t>(rarity) + 1; }
/// A star in its colour, which the event's prefab names.
Sprite GetIcon(ItemRarity rarity);
/// Of a hundred finds, so many are of it.
std::int32_t GetSpawnWeight(ItemRarity rarity);
/// The next lower one; throws for the lowest.
ItemRarity GetPreviousRarity(ItemRarity rarity);

}  // namespace game
