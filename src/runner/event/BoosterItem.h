#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "engine/paint/Picture.h"

namespace game {

/// What helps in a single run: a pointer to the next rare find, light in the fog, more hearts, and a find of
/// the player's choice that is sure to come.
enum class BoosterItem : std::int32_t { Scanner, Firefly, Health, Tracker };
BOOST_DESCRIBE_ENUM(BoosterItem, Scanner, Firefly, Health, Tracker)

inline constexpr BoosterItem BoosterItems[] = {BoosterItem::Scanner, BoosterItem::Firefly,
                                               BoosterItem::Health, BoosterItem::Tracker};

/// In diamonds.
std::int32_t GetCost(BoosterItem booster);
/// That holds those which the player has: "AlpacaRun_Scanner".
ItemId GetItemId(BoosterItem booster);
Sprite GetIcon(BoosterItem booster);

}  // namespace game
