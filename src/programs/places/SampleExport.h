#pragma once

#include <string>

#include "programs/places/PlaceRows.h"

namespace game {

/// What the attribution service might export of players in these places, for authors who have no export at
/// hand: a column for each stage that costs something, with fewer players the longer the way there is, and
/// one stage where many stop.
std::string MakeSampleExport(const Places& places);

}  // namespace game
