#pragma once

#include <span>
#include <vector>

#include "engine/base/Vector.h"

namespace engine {

class Camera;
class SceneObject;
class TouchShape;

/// Finds the things of the world that lie under a finger, on the board and in the park alike: the objects
/// with a `TouchShape`. What a player sees on top comes first. Owned by the application.
class Picking {
 public:
    /// The topmost object under the point of the screen, or none. Only objects that the camera shows count,
    /// and, when layers are given, only those on one of them.
    SceneObject* Top(Vector2 screenPoint, const Camera& camera, std::span<const int> layers = {}) const;
    /// All of them, the topmost first.
    std::vector<SceneObject*> All(Vector2 screenPoint, const Camera& camera,
                                  std::span<const int> layers = {}) const;

    // Shapes say themselves when they begin and cease to take part.
    void Add(const TouchShape& shape) { _shapes.push_back(&shape); }
    void Remove(const TouchShape& shape) { std::erase(_shapes, &shape); }

 private:
    template <class Visit>
    void ForEach(Vector2 screenPoint, const Camera& camera, std::span<const int> layers,
                 const Visit& visit) const;

    std::vector<const TouchShape*> _shapes;
};

}  // namespace engine
