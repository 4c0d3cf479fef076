#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class Camera;

/// Lets a thing in the world be touched: a flat shape that faces the camera, as its pictures do, and moves,
/// turns and grows with its object. The object's layer says who looks for it; see Picking.
class TouchShape : public Component {
 public:
    /// Whether the shape lies under a point of the screen, seen through the camera.
    bool LiesUnder(Vector2 screenPoint, const Camera& camera) const;

    void Activated() override;
    void Deactivated() override;

 private:
    bool Contains(Vector2 point) const;

    Vector2 _center;               // from the object's place
    Vector2 _size{1, 1};           // of a box,
    float _radius = 0;             // unless it is a circle
    std::vector<Vector2> _points;  // or has these corners
    BOOST_DESCRIBE_CLASS(TouchShape, (Component), (), (), (_center, _size, _radius, _points))
};

}  // namespace engine
