/*
 * Turns places in the world into places on the virtual screen and back, for three directions of
 * view. On the board and in the park the view is parallel: offsets from the camera are measured
 * along the axes of AxesOf and scaled by one factor. The view ahead is left to Perspective, which
 * is given points relative to the camera's position. A camera is known to the stage from its
 * activation to its deactivation.
 */
#include "engine/draw/Camera.h"

#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/scene/World.h"

namespace engine {

BOOST_DESCRIBE_STRUCT(Perspective, (), (Turn, Distance, Height, Size, Horizon, Bend, Sink, Fall))
REGISTER(Camera);

namespace {

/// The axes of a view: to the right, up, and away from the eye.
struct Axes {
    Vector3 Right, Up, Away;
};

const Axes& AxesOf(Camera::Direction direction) {
    static const Axes board{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
    // The three axes are at right angles to one another, which the projections by Dot rely on. The
    // eye looks down towards negative x and z.
    static const Axes park{Normalized({-1, 0, 1}), Normalized({-1, 2, -1}), Normalized({-1, -1, -1})};
    return direction == Camera::Direction::Park ? park : board;
}

}  // namespace

void Camera::SetOrthographicSize(float size) {
    // An equal value returns early, so that setting it in each frame does not report a change to
    // the world.
    if (size == _orthographicSize) return;
    _orthographicSize = size;
    if (Object().World()) Object().World()->Changed();
}

void Camera::SetPerspective(const engine::Perspective& perspective) {
    if (perspective == _perspective) return;
    _perspective = perspective;
    if (Object().World()) Object().World()->Changed();
}

void Camera::Activated() { App::Stage().Add(*this); }
void Camera::Deactivated() { App::Stage().Remove(*this); }

bool Camera::ShowsLayer(int layer) const { return _layers.empty() || Contains(_layers, layer); }

Vector3 Camera::WorldToScreen(Vector3 point) const {
    if (_direction == Direction::Ahead) {
        const Vector3 seen = _perspective.FromEye(point - Position());
        const Vector2 below{_perspective.Horizon.x, -ScreenSize.y};
        return Vector3(seen.z < Perspective::Nearest ? below : _perspective.OnScreen(seen), seen.z);
    }
    const Axes& axes = AxesOf(_direction);
    Vector3 offset = point - Position();
    // With a size of 5 one screen unit is 10 / 2340 world units, so a point 1 above the camera
    // lands 234 above the middle, at 1404.
    Vector2 onScreen = OnView(offset) / UnitsPerScreenUnit() + ScreenSize / 2;
    return Vector3(onScreen, Dot(offset, axes.Away));
}

Vector2 Camera::OnView(Direction direction, Vector3 way) {
    const Axes& axes = AxesOf(direction);
    return {Dot(way, axes.Right), Dot(way, axes.Up)};
}

float Camera::UnitsPerScreenUnit(Vector3 at) const {
    if (_direction != Direction::Ahead) return UnitsPerScreenUnit();
    const float distance = DistanceOf(at);
    // Perspective divides by the distance, so what is nearer than the limit gets no finite scale.
    return distance < Perspective::Nearest ? INFINITY : distance / _perspective.Size;
}

float Camera::DistanceOf(Vector3 point) const {
    if (_direction == Direction::Ahead) return _perspective.FromEye(point - Position()).z;
    Vector3 offset = point - Position();
    // Without this a thing lifted by 3 in the park would count as about 1.73 nearer. WorldToScreen
    // keeps the height in its z, so the two distances differ there.
    if (_direction == Direction::Park) offset.y = 0;
    return Dot(offset, AxesOf(_direction).Away);
}

bool Camera::IsBehind(Vector3 point) const {
    return _direction == Direction::Ahead && DistanceOf(point) < Perspective::Nearest;
}

bool Camera::IsBeyondHill(Vector3 point) const {
    return _direction == Direction::Ahead && point.z - Position().z > _perspective.Hill();
}

Vector3 Camera::ScreenToWorld(Vector2 point) const {
    if (_direction == Direction::Ahead) return ScreenToWorld(point, Position().z);
    const Axes& axes = AxesOf(_direction);
    Vector2 offset = (point - ScreenSize / 2) * UnitsPerScreenUnit();
    Vector3 onView = Position() + axes.Right * offset.x + axes.Up * offset.y;
    // Takes away the part along the view, which puts the point on the plane through the origin; on
    // the board that means z = 0.
    return onView - axes.Away * Dot(onView, axes.Away);
}

Vector3 Camera::ScreenToWorld(Vector2 point, float z) const {
    if (_direction == Direction::Ahead) return Position() + _perspective.PointAhead(point, z - Position().z);
    const Vector3 away = AxesOf(_direction).Away, onView = ScreenToWorld(point);
    // Slides along the line of sight until z fits. The division holds because neither the board's
    // nor the park's axis has a z of 0.
    return onView + away * ((z - onView.z) / away.z);
}

Vector3 Camera::ScreenToGround(Vector2 point) const {
    if (_direction == Direction::Ahead) return Position() + _perspective.GroundUnder(point);
    Vector3 away = AxesOf(_direction).Away;
    Vector3 onView = ScreenToWorld(point);
    // The board's line of sight runs level and never meets the ground, so the point stays as it
    // is. In the park a point at height 2 moves by -2 on each axis to reach y = 0.
    return away.y == 0 ? onView : onView - away * (onView.y / away.y);
}

void Camera::Outline(std::array<Vector3, 4> points, std::vector<Vector2>& corners) const {
    corners.clear();
    if (_direction == Direction::Ahead) {
        // The array is the method's own copy, so it can be shifted without changing the caller's
        // points.
        for (Vector3& point : points) point = point - Position();
        return _perspective.Outline(points, corners);
    }
    for (const Vector3& point : points) corners.push_back(WorldToScreen(point).xy());
}

}  // namespace engine
