#pragma once

#include "programs/places/PlaceRows.h"

namespace game {

/// The trees around a place: one every so many cells, each a little beside its row, and none where anything
/// else stands or goes. They are the same each time.
Things GrowWoods(const PlaceRow& place);

}  // namespace game
