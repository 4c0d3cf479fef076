#include "merge/input/DragComponent.h"

#include <cmath>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(DragComponent);

constexpr float MoveThreshold = 0.25f;  // in cells, to any side

static Vector3 OnBoard(Vector2 place) {
    return GetService<InputService>().InputMode()->Camera().ScreenToWorld(place);
}

Vector3 DragComponent::PlaceUnderFinger() { return OnBoard(GetService<InputService>().MousePosition()); }

void DragComponent::HoldAt(Vector3 place) {
    constexpr float Nearness = -5;
    Object().SetPosition({place.x, place.y, Nearness});
}

void DragComponent::StartDrag() {
    if (!TakesPart()) return;
    _isDragging = true;
    _isMoving = false;
    OnDragStart.Raise();
    Follow();
}

void DragComponent::Follow() {
    if (!_isDragging) return;
    // Fingers seldom come down on its middle.
    const Vector3 finger = PlaceUnderFinger(),
                  way = finger - OnBoard(GetService<InputService>().HoldPosition());
    _isMoving |= std::abs(way.x) > MoveThreshold || std::abs(way.y) > MoveThreshold;
    if (!_isMoving) return;
    HoldAt(finger);
    OnDrag.Raise();
}

void DragComponent::EndDrag() {
    Follow();  // a flick has gone on since the last frame
    Deactivated();
}

void DragComponent::Deactivated() {
    if (std::exchange(_isDragging, false)) OnDragEnd.Raise(std::exchange(_isMoving, false));
}

}  // namespace game
