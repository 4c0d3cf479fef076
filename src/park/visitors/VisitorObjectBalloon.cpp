#include "park/visitors/VisitorObjectBalloon.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "park/visitors/Visitor.h"

namespace game {

REGISTER(VisitorObjectBalloon);

void VisitorObjectBalloon::Setup(const Visitor& visitor) {
    VisitorObject::Setup(visitor);
    _height = App::Random().Between(_minHeight, _maxHeight);
    _place = visitor.Position() + Vector3(0, _height);
    Place(visitor);
}

void VisitorObjectBalloon::Tick(const Visitor& visitor, float seconds) {
    const Vector3 anchor = visitor.Position() + Vector3(0, _height);
    (_place - anchor).Length() >= _maxDistance ? Follow(visitor, anchor, seconds) : Bob(anchor, seconds);
    Place(visitor);
}

void VisitorObjectBalloon::Follow(const Visitor& visitor, Vector3 anchor, float seconds) {
    _place = MovedTowards(_place, anchor, visitor.Speed() * std::min(_followed, 1.0f) * seconds);
    _followed += seconds;
}

/// Up and down by an eighth, half a second each way; no two in step.
void VisitorObjectBalloon::Bob(Vector3 anchor, float seconds) {
    _followed = 0;
    const auto time = static_cast<float>(std::fmod(App::Clock().GameSeconds() + _height, 1.0));
    const float wanted = anchor.y + std::abs(time - 0.5f) - 0.25f, step = 0.25f * seconds;
    _place.y += std::clamp(wanted - _place.y, -step, step);
}

/// The visitor has moved it along.
void VisitorObjectBalloon::Place(const Visitor& visitor) {
    Object().SetPosition(_place);
    if (!_string) return;
    constexpr float Hand = 0.5f;  // above the ground
    const Vector2 way =
        Camera::OnView(Camera::Direction::Park, visitor.Position() + Vector3(0, Hand) - _place);
    _string->SetLocalRotation(std::atan2(way.x, -way.y) * 180 / std::numbers::pi_v<float>);
    _string->SetLocalScale({1, way.Length() / Object().Scale().y, 1});
}

}  // namespace game
