#pragma once

#include <algorithm>

namespace game {

/// How far the camera may go along one axis of the ground. When it is pulled beyond an end it follows less
/// and less, and once it is let go it comes back.
struct CameraSpan {
    float Low = 0, High = 0;
    float Give = 2;  // so far beyond an end can it be pulled

    float Nearest(float place) const { return std::clamp(place, Low, High); }
    /// The same with a place in it where the camera is already, which gives way so much less.
    CameraSpan With(float place) const;
    /// Where it gets when it is pulled to that place.
    float Pulled(float place) const;
    /// Moves it on by that time after it was let go. After `glideSeconds` a third of its speed is left.
    void Glide(float& place, float& speed, float seconds, float glideSeconds) const;
};

}  // namespace game
