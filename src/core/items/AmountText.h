#pragma once

#include <cstdint>
#include <string>

#include "core/items/ItemId.h"

namespace game {

/// How many of an item, as players read it beside its picture: "x5", or "30 min" of endless energy.
std::string AmountText(const ItemId& item, std::int32_t amount);
/// The same in words: "5x Diamonds".
std::string AmountInWords(const ItemId& item, std::int32_t amount);
/// It is a time, not a number of things.
inline bool CountsMinutes(const ItemId& item) { return item == "EndlessEnergy"; }

}  // namespace game
