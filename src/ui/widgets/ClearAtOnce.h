#pragma once

#include "core/Engine.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Destroys all children, and hides them for the rest of the frame, so that what takes their place isn't seen
/// together with them.
inline void ClearAtOnce(SceneObject& parent) {
    for (std::size_t i = 0; i < parent.ChildCount(); ++i) parent.Child(i).SetActive(false);
    parent.DestroyChildren();
}

}  // namespace game
