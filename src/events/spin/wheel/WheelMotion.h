#pragma once

#include <vector>

#include "core/Engine.h"

namespace game {

/// How a wheel runs out: where it is at each moment of a turn, in degrees.
///
/// It is drawn back, runs, and passes its pins slower and slower. The last pin either holds it, and it slips
/// past after all, or holds and pushes it back: nobody knows before it stands still.
class WheelMotion {
 public:
    enum class End { SlipsPast, RollsBack };
    /// A pin touches the pointer from so many degrees before it to as many after it.
    static constexpr float PinReach = 3;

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
