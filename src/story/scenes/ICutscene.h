#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// The objects that play the parts of a scene, in the order of its parts.
using CutsceneBindings = std::vector<Ref<SceneObject>>;

/// A scene of the story that can be played: a component of the scene's own prefab. `CutsceneService` makes it
/// to play it once, and takes it away afterwards.
class ICutscene {
 public:
    virtual ~ICutscene() = default;

    /// Plays to the end.
    virtual Routine StartCutscene(CutsceneBindings bindings) = 0;

    /// The park's camera begins at the position below, else wherever the player has left it.
    virtual bool CutsceneCameraSetPosition() const = 0;
    virtual SceneObject* CutsceneCameraPosition() const = 0;
};

}  // namespace game
