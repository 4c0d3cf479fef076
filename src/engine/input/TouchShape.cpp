#include "engine/input/TouchShape.h"

#include <cmath>

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/input/Picking.h"

namespace engine {

REGISTER(TouchShape);

void TouchShape::Activated() { App::Picking().Add(*this); }
void TouchShape::Deactivated() { App::Picking().Remove(*this); }

bool TouchShape::LiesUnder(Vector2 screenPoint, const Camera& camera) const {
    const Vector3 scale = Object().Scale();
    if (scale.x == 0 || scale.y == 0 || camera.IsBehind(Position()) || camera.IsBeyondHill(Position()))
        return false;
    Vector2 way =
        (screenPoint - camera.WorldToScreen(Position()).xy()) * camera.UnitsPerScreenUnit(Position());
    way = Turned(way, -Object().Rotation());
    return Contains({way.x / scale.x - _center.x, way.y / scale.y - _center.y});
}

bool TouchShape::Contains(Vector2 point) const {
    if (_points.empty()) {
        if (_radius > 0) return point.Length() <= _radius;
        return std::abs(point.x) <= _size.x / 2 && std::abs(point.y) <= _size.y / 2;
    }
    // Inside, a line to the right crosses the border an odd number of times.
    bool inside = false;
    Vector2 from = _points.back();
    for (Vector2 to : _points) {
        if ((from.y > point.y) != (to.y > point.y) &&
            point.x < Lerp(from.x, to.x, (point.y - from.y) / (to.y - from.y))) {
            inside = !inside;
        }
        from = to;
    }
    return inside;
}

}  // namespace engine
