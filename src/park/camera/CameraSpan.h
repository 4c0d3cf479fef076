#pragma once

#include <algorithm>

namespace game {

/// How far the camera may go along one axis of the ground. When it is pulled beyond an end it follows less and
/// less, and once it is let go it comes back.
struct CameraSpan {
    float Low = 0, High = 0;

    float Nearest(float place) const { return std::clamp(place, Low, High); }
    /// The same with a place in it that somebody else has led the camera to.
    CameraSpan With(float place) const { return {std::min(Low, place), std::max(High, place)}; }
    /// Where it gets when it is pulled to that place.
    float Pulled(float place) const;
    /// Moves it on by that time after it was let go.
    void Glide(float& place, float& speed, float seconds) const;
};

}  // namespace game
