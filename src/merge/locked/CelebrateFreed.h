#pragma once

#include "merge/objects/BaseMergeObject.h"

namespace game {

/// Fireworks over a thing that the player has freed or made better.
void CelebrateFreed(const BaseMergeObject& object);

}  // namespace game
