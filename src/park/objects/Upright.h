#pragma once

#include <numbers>

#include "engine/base/Vector.h"

namespace game {

/// The way in the world that looks like this one on the park's screen, to the right and up, and leads neither
/// nearer nor farther away; then so much nearer, which only tells what covers what.
constexpr engine::Vector3 Upright(engine::Vector2 onView, float nearer = 0) {
    constexpr float side = std::numbers::sqrt2_v<float> / 2, up = std::numbers::sqrt3_v<float> * side;
    return {-onView.x * side + nearer, onView.y * up + nearer, onView.x * side + nearer};
}

}  // namespace game
