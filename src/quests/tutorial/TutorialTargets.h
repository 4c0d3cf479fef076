#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/SceneObject.h"
#include "quests/tutorial/TutorialStepFinishType.h"

namespace game {

/// What a hand leads over, from the first to the last.
using TutorialTargets = std::vector<Ref<SceneObject>>;

/// Looks for what authors have named: kinds of things on the board ("plant_1"), any thing there that is free
/// and only merges ("Free"), buttons ("buttonMerge"), park objects ("Fountain"), for the markers above them,
/// or whatever else the scene has of that name or path ("topHUD/Coin"). All of them, or none when one is
/// missing or the player can't do with them now what a step asks for.
TutorialTargets FindTargets(const std::vector<std::string>& names, TutorialStepFinishType use);

}  // namespace game
