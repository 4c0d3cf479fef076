#pragma once

#include "animals/dressing/CustomizationDragHandler.h"
#include "core/Engine.h"
#include "engine/base/Signal.h"
#include "engine/base/Vector.h"
#include "engine/scene/Component.h"

namespace game {

class FingerSurface;

/// Turns with a finger, and after a flick turns on for a while. It only knows the angle: who turns with it
/// listens. While it is not enabled no finger turns it, nor one that came down then.
class CustomizationRotationElement : public Component {
 public:
    Signal<float /*degrees*/> OnTurned;

    /// Turns with the fingers on that surface from now on.
    void Follow(FingerSurface& surface);
    /// As at first.
    void Reset();

    void EveryFrame() override;

 private:
    // A finger comes down, which stops it; goes so far to the right, in canvas units; and lets go.
    void StartRotation();
    void UpdateDrag(float distance);
    void EndDrag(float distance);
    void TurnTo(float angle);

    float _rotationSpeed = 0.36f;                       // degrees for each unit that the finger goes
    float _minimumDistance = 60, _maximumTime = 0.25f;  // of a swipe; see the drag handler
    float _swipeMultiplier = 0.45f;                     // degrees a frame for each 100 units a second
    Vector2 _accelerationClamp{-26, 26};                // of those hundreds
    float _rotationDrag = 1.045f;                       // divides what is left of the flick in each frame,
    float _rotationSpeedThreshold = 0.06f;              // until it is less than this
    BOOST_DESCRIBE_CLASS(CustomizationRotationElement, (Component), (), (),
                         (_rotationSpeed, _minimumDistance, _maximumTime, _swipeMultiplier,
                          _accelerationClamp, _rotationDrag, _rotationSpeedThreshold))

    float _angle = 0, _startAngle = 0;
    float _currentSpeed = 0;  // degrees a frame
    float _distance = 0;
    bool _follows = false, _dragging = false;
    CustomizationDragHandler _dragHandler{0, 0};
};

}  // namespace game
