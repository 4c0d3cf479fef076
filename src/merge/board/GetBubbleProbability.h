#pragma once

#include "merge/objects/MergeLineTemplate.h"

namespace game {

/// How often a merge brings its result once more, in a bubble: in percent, by what has come of the merge.
float GetBubbleProbability(MergeLineDifficulty difficulty, std::int32_t level);

}  // namespace game
