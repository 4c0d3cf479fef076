#pragma once

#include "engine/base/Vector.h"

namespace engine {
class SceneObject;
}

/// Throws, and says what is in the way, unless a finger at that place of the screen meets the thing, a part
/// of it, or the button that it belongs to.
void MustBeInReach(const engine::SceneObject& thing, engine::Vector2 place);
