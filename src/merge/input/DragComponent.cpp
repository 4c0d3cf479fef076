#include "merge/input/DragComponent.h"

#include <cmath>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "ui/input/InputService.h"

namespace game {

REGISTER(DragComponent);

constexpr float MOVE_TRESHHOLD = 0.25f;  // in cells, to any side

Vector3 DragComponent::PlaceUnderFinger() {
    auto& input = GetService<InputService>();
    return input.InputMode()->Camera().ScreenToWorld(input.MousePosition());
}

void DragComponent::StartDrag() {
    _isDragging = true;
    _isMoving = false;
    OnDragStart.Raise();
}

void DragComponent::Drag() {
    if (!_isDragging) return;
    Vector3 finger = PlaceUnderFinger(), way = finger - Position();
    _isMoving |= std::abs(way.x) > MOVE_TRESHHOLD || std::abs(way.y) > MOVE_TRESHHOLD;
    if (!_isMoving) return;
    Object().SetPosition({finger.x, finger.y});
    OnDrag.Raise();
}

void DragComponent::EndDrag() {
    if (!std::exchange(_isDragging, false)) return;
    OnDragEnd.Raise(std::exchange(_isMoving, false));
}

}  // namespace game
