#pragma once

#include <vector>

#include "core/Engine.h"

namespace game {

/// How a wheel runs out: where it is at each moment of a turn, in degrees.
///
/// It runs freely at first. At the end it either creeps against the last pin, hesitates and slips past it, or
/// it rolls too far, and the next pin pushes it back: nobody knows before it stands still.
class WheelMotion {
 public:
    enum class End { SlipsPast, RollsBack };

    WheelMotion() = default;
    /// `toPin` is how far the pins lie from where it stops, on both sides.
    static WheelMotion RunOut(float from, float to, float toPin, double seconds, End end);
    /// For those in a hurry.
    static WheelMotion Shortly(float from, float to, double seconds);

    float At(double seconds) const;
    double Length() const { return _marks.empty() ? 0 : _marks.back().Time; }

 private:
    /// It passes here at that speed; between two marks it changes smoothly.
    struct Mark {
        double Time;
        float Angle, Speed;
    };

    std::vector<Mark> _marks;
};

}  // namespace game
