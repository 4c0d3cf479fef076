#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace engine {

/// Copies a tree of scene objects, a prefab's or a living one's, and puts the copy below `parent`, last among
/// its children. Copied is what content can set, references within the tree point into the copy, and
/// subscribers, routines and tweens stay behind. The copy's components are created before this returns.
SceneObject& Instantiate(const SceneObject& original, SceneObject& parent);

template <class T>
T& Instantiate(const Template<T>& original, SceneObject& parent) {
    (void)*original;  // throws before anything is made when the prefab has no T
    SceneObject& copy = Instantiate(original.Prefab().Tree(), parent);
    if constexpr (std::is_same_v<T, SceneObject>) {
        return copy;
    } else {
        return copy.Need<T>();
    }
}

template <class T>
requires std::is_base_of_v<Component, T> T& Instantiate(const T& original, SceneObject& parent) {
    return Instantiate(original.Object(), parent).template Need<T>();
}

}  // namespace engine
