#include "engine/draw/Camera.h"

#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER(Camera);

namespace {

/// The axes of a view: to the right, up, and away from the eye.
struct Axes {
    Vector3 Right, Up, Away;
};

const Axes& AxesOf(Camera::Direction direction) {
    static const Axes board{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
    static const Axes park{Normalized({-1, 0, 1}), Normalized({-1, 2, -1}), Normalized({-1, -1, -1})};
    return direction == Camera::Direction::Park ? park : board;
}

}  // namespace

void Camera::SetOrthographicSize(float size) {
    if (size == _orthographicSize) return;
    _orthographicSize = size;
    if (Object().World()) Object().World()->Changed();
}

void Camera::Activated() { App::Stage().Add(*this); }
void Camera::Deactivated() { App::Stage().Remove(*this); }

bool Camera::ShowsLayer(int layer) const { return _layers.empty() || Contains(_layers, layer); }

Vector3 Camera::WorldToScreen(Vector3 point) const {
    const Axes& axes = AxesOf(_direction);
    Vector3 offset = point - Position();
    Vector2 onScreen = OnView(offset) / UnitsPerScreenUnit() + ScreenSize / 2;
    return Vector3(onScreen, Dot(offset, axes.Away));
}

Vector2 Camera::OnView(Direction direction, Vector3 way) {
    const Axes& axes = AxesOf(direction);
    return {Dot(way, axes.Right), Dot(way, axes.Up)};
}

float Camera::DistanceOf(Vector3 point) const {
    Vector3 offset = point - Position();
    if (_direction == Direction::Park) offset.y = 0;
    return Dot(offset, AxesOf(_direction).Away);
}

Vector3 Camera::ScreenToWorld(Vector2 point) const {
    const Axes& axes = AxesOf(_direction);
    Vector2 offset = (point - ScreenSize / 2) * UnitsPerScreenUnit();
    Vector3 onView = Position() + axes.Right * offset.x + axes.Up * offset.y;
    return onView - axes.Away * Dot(onView, axes.Away);
}

Vector3 Camera::ScreenToGround(Vector2 point) const {
    Vector3 away = AxesOf(_direction).Away;
    Vector3 onView = ScreenToWorld(point);
    return away.y == 0 ? onView : onView - away * (onView.y / away.y);
}

}  // namespace engine
