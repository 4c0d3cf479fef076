#pragma once

#include "engine/motion/IFading.h"

namespace engine {

class SceneObject;

/// What fades the object: its group, and with it all below, or else its own picture; or none.
IFading* FadingOf(const SceneObject& object);

}  // namespace engine
