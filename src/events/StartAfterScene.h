#pragma once

#include "events/core/Event.h"

namespace game {

struct CutsceneData;

/// Begins an event that the player has agreed to. Before the player's first run its scene plays, where there
/// is one.
void StartAfterScene(BaseEvent& event, const Shared<const CutsceneData>& scene);

}  // namespace game
