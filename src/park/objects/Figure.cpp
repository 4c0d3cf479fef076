#include "park/objects/Figure.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/describe/Register.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER(Figure);

namespace {

constexpr float Degree = std::numbers::pi_v<float> / 180;

/// From -180 to 180.
float Turn(float degrees) { return std::remainder(degrees, 360.0f); }

}  // namespace

/// Someone who walks straight up or down keeps looking to the side where they looked, so that no small turn
/// makes them flutter.
void Figure::SetHeading(float degrees) {
    _heading = Turn(degrees);
    const Vector3 way = Forward();
    const float toTheRight = way.z - way.x;
    if (std::abs(toTheRight) < 0.2f) return;
    SceneObject& turned = _turned ? *_turned : Object();
    Vector3 scale = turned.LocalScale();
    scale.x = std::copysign(scale.x, -toTheRight);
    turned.SetLocalScale(scale);
}

void Figure::TurnTowards(Vector3 way, float mostDegrees) {
    if (way.x == 0 && way.z == 0) return;
    const float turn = Turn(std::atan2(way.x, way.z) / Degree - _heading);
    SetHeading(_heading + std::clamp(turn, -mostDegrees, mostDegrees));
}

Vector3 Figure::Forward() const { return {std::sin(_heading * Degree), 0, std::cos(_heading * Degree)}; }
Vector3 Figure::Right() const { return {std::cos(_heading * Degree), 0, -std::sin(_heading * Degree)}; }

}  // namespace game
