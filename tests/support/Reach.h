#pragma once

#include <string>

#include "engine/base/Vector.h"

namespace engine {
class SceneObject;
}

/// Its name behind those of what it is in, for messages: "Board/sellButton/label".
std::string PathOf(const engine::SceneObject& object);

/// Throws, and says what is in the way, unless a finger at that place of the screen meets the thing, a part
/// of it, or the button that it belongs to.
void MustBeInReach(const engine::SceneObject& thing, engine::Vector2 place);
