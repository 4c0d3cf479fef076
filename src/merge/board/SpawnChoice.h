#pragma once

#include "merge/objects/SourceMergeObjectTemplate.h"

namespace game {

/// What a source gives this player, and how often: boxes leave out what is of no use yet.
std::vector<ObjectSpawnProbability> ChancesOf(const SourceMergeObjectTemplate& source);

/// What a tap on a source gives, by chance. None when its chances leave a gap and chance falls into it.
Shared<const MergeObjectTemplate> ChooseSpawn(const SourceMergeObjectTemplate& source);

/// The choice that a number from 0 to 1 falls on, when the chances are laid end to end.
Shared<const MergeObjectTemplate> ChoiceAt(float drawn, const std::vector<ObjectSpawnProbability>& choices);

}  // namespace game
