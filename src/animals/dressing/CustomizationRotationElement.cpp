#include "animals/dressing/CustomizationRotationElement.h"

#include <algorithm>
#include <cmath>

#include "animals/dressing/FingerSurface.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(CustomizationRotationElement);

void CustomizationRotationElement::Follow(FingerSurface& surface) {
    surface.OnPressed.Add(this, &CustomizationRotationElement::StartRotation);
    surface.OnDragged.Add(this, &CustomizationRotationElement::UpdateDrag);
    surface.OnReleased.Add(this, &CustomizationRotationElement::EndDrag);
}

void CustomizationRotationElement::Reset() {
    StartRotation();
    TurnTo(0);
}

void CustomizationRotationElement::StartRotation() {
    _follows = Enabled();
    _startAngle = _angle;
    _currentSpeed = _distance = 0;
    _dragging = false;
    _dragHandler = {_minimumDistance, _maximumTime};
}

void CustomizationRotationElement::UpdateDrag(float distance) {
    if (!_follows) return;
    _dragging = true;
    _distance = distance;
    TurnTo(_startAngle + distance * _rotationSpeed);
}

void CustomizationRotationElement::EndDrag(float distance) {
    if (!std::exchange(_dragging, false)) return;
    const float speed =
        std::clamp(_dragHandler.SpeedAt(distance) / 100, _accelerationClamp.x, _accelerationClamp.y);
    _currentSpeed = _swipeMultiplier * speed;
}

void CustomizationRotationElement::EveryFrame() {
    if (_dragging) _dragHandler.UpdateDrag(_distance, App::Clock().Delta());
    if (_currentSpeed == 0) return;
    _currentSpeed /= _rotationDrag;
    if (std::abs(_currentSpeed) < _rotationSpeedThreshold) _currentSpeed = 0;
    TurnTo(_angle + _currentSpeed);
}

/// Full turns don't add up, or the angle would grow coarse.
void CustomizationRotationElement::TurnTo(float angle) {
    const float turned = std::remainder(angle, 360.0f);
    if (turned == _angle) return;
    _angle = turned;
    OnTurned.Raise(_angle);
}

}  // namespace game
