#pragma once

#include "core/Engine.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// A scene of the story that can be played: a component of the cutscene's own prefab.
class ICutscene {
 public:
    virtual ~ICutscene() = default;

    /// The park's camera goes to the position below when the cutscene starts.
    virtual bool CutsceneCameraSetPosition() const = 0;
    virtual SceneObject* CutsceneCameraPosition() const = 0;
};

}  // namespace game
