#pragma once

#include "merge/objects/SourceMergeObjectTemplate.h"

namespace game {

/// What a tap on a source gives, by chance. None when its chances leave a gap and chance falls into it.
Shared<const MergeObjectTemplate> ChooseSpawn(const SourceMergeObjectTemplate& source);

}  // namespace game
