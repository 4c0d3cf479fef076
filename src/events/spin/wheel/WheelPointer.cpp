#include "events/spin/wheel/WheelPointer.h"

#include <algorithm>
#include <cmath>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/sound/AudioSource.h"
#include "events/spin/wheel/WheelMotion.h"

namespace game {

REGISTER(WheelPointer);

namespace {

constexpr float Furthest = 20;     // as a pin slips past
constexpr float SwingBack = 0.14;  // seconds

}  // namespace

void WheelPointer::Follow(float from, float to, float segment) {
    // In segments, with whole numbers where a pin begins to touch it.
    const auto place = [&](float angle) { return (angle + WheelMotion::PinReach) / segment + 0.5f; };
    const float touching = 2 * WheelMotion::PinReach / segment;
    if (std::floor(place(to) - touching) > std::floor(place(from) - touching)) {
        _tick->Play();
        return Lean(Furthest);
    }
    const float pushed = (place(to) - std::floor(place(to))) / touching;
    if (pushed <= 1) Lean(std::max(_angle, pushed * Furthest));
}

void WheelPointer::EveryFrame() {
    if (_angle > 0) Lean(std::max(0.0f, _angle - Furthest * App::Clock().Delta() / SwingBack));
}

void WheelPointer::Lean(float angle) {
    _angle = angle;
    Object().SetLocalRotation(angle);
}

}  // namespace game
