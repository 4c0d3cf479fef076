#pragma once

#include <string_view>

#include "engine/base/Shared.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

namespace engine {

/// The scenes that are loaded, side by side. Each is an object below the world's root that bears the scene's
/// name; a scene's objects are its children. Owned by the application.
class Scenes {
 public:
    /// Loads a scene beside those that are there. It stands, created, when the operation is done, some frames
    /// later.
    Shared<Operation> Load(std::string_view name);
    /// Destroys the scene at the end of the frame; false when it is not loaded.
    bool Unload(std::string_view name);
    bool Loaded(std::string_view name) const;
    /// Takes an object out of its scene, so that it outlives it.
    void Keep(SceneObject& object);

    /// The first object of the class or interface in all loaded scenes, or none.
    template <class T>
    T* Find(bool inactiveToo = false) const {
        return Root().GetInChildren<T>(inactiveToo);
    }

 private:
    SceneObject& Root() const;
};

}  // namespace engine
