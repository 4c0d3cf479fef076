#pragma once

#include "engine/describe/JsonReader.h"
#include "programs/places/PlaceRows.h"

namespace game {

/// Says what is wrong with what the authors wrote: a stage without a price, an object that waits for one that
/// isn't there, or a stage that could never open.
void CheckPlaces(const Places& places, Problems& problems);

}  // namespace game
