#include "events/spin/wheel/WheelMotion.h"

namespace game {

WheelMotion WheelMotion::RunOut(float from, float to, float toPin, double seconds, End end) {
    constexpr float DrawnBack = 14, LastPins = 150, LastSpeed = 230;
    constexpr double Drawing = 0.3, Pushing = 0.45, RunningOut = 2.3;
    const float start = from - DrawnBack, pin = end == End::SlipsPast ? to - toPin : to + toPin;
    // It gains its speed evenly, and loses it evenly up to the last pins.
    const auto braking = static_cast<float>(seconds - Drawing - Pushing - RunningOut);
    const float speed = (2 * (pin - LastPins - start) - LastSpeed * braking) / (Pushing + braking);
    WheelMotion motion;
    motion._marks = {{0, from, 0},
                     {Drawing, start, 0},
                     {Drawing + Pushing, start + speed * static_cast<float>(Pushing) / 2, speed},
                     {seconds - RunningOut, pin - LastPins, LastSpeed}};
    if (end == End::SlipsPast) {
        motion._marks.push_back({seconds - 1.05, pin - PinReach, 14});
        motion._marks.push_back({seconds - 0.6, pin + PinReach, 18});
    } else {
        motion._marks.push_back({seconds - 0.95, pin - PinReach, 32});
        motion._marks.push_back({seconds - 0.65, pin + 2, 0});
    }
    motion._marks.push_back({seconds, to, 0});
    return motion;
}

WheelMotion WheelMotion::Shortly(float from, float to, double seconds) {
    WheelMotion motion;
    motion._marks = {{0, from, 2 * (to - from) / static_cast<float>(seconds)}, {seconds, to, 0}};
    return motion;
}

float WheelMotion::At(double seconds) const {
    if (seconds >= Length()) return _marks.back().Angle;
    std::size_t next = 1;
    while (_marks[next].Time <= seconds) ++next;
    const Mark &a = _marks[next - 1], &b = _marks[next];
    const auto length = static_cast<float>(b.Time - a.Time);
    const float t = static_cast<float>(seconds - a.Time) / length, u = 1 - t;
    return a.Angle * (1 + 2 * t) * u * u + a.Speed * length * t * u * u + b.Angle * t * t * (3 - 2 * t) -
           b.Speed * length * t * t * u;
}

}  // namespace game
