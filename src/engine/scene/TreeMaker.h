#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace engine {

/// The way into scene objects for the code that makes whole trees of them: nothing in a tree is told of its
/// creation before all of it stands.
class TreeMaker {
 public:
    static std::unique_ptr<SceneObject> Copy(const SceneObject& original);
    static Component& AddTo(SceneObject& object, std::unique_ptr<Component> component);
    static SceneObject& AddTo(SceneObject& parent, std::unique_ptr<SceneObject> child);
    /// Lays out the interface rectangles of a tree that runs nowhere yet.
    static void PlaceAreas(SceneObject& tree) { tree.RefreshAreas(); }
    /// Puts a finished tree where it runs, if its new parent does.
    static SceneObject& Place(std::unique_ptr<SceneObject> tree, SceneObject& parent);
    /// Sets the object's own switch without telling anybody.
    static void SetActive(SceneObject& object, bool active) { object._active = active; }

 private:
    struct Copying;
    static std::unique_ptr<SceneObject> CopyBranch(const SceneObject& from, Copying& copying);
};

}  // namespace engine
