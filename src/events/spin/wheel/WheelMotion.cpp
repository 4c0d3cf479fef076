#include "events/spin/wheel/WheelMotion.h"

namespace game {

WheelMotion WheelMotion::RunOut(float from, float to, float toPin, double seconds, End end) {
    constexpr double WindUp = 0.35, Creeping = 1.5;
    const double slow = seconds - Creeping;
    // Braking evenly from its full speed, it goes half as far as it would without.
    const auto fullSpeed = [&](float way) { return 2 * way / static_cast<float>(slow - WindUp); };
    const float start = from - 14;  // it is drawn back first
    WheelMotion motion;
    motion._marks = {{0, from, 0}};
    if (end == End::SlipsPast) {
        const float pin = to - toPin;
        motion._marks.push_back({WindUp, start, 0});
        motion._marks.push_back({WindUp + 0.3, start + 40, fullSpeed(pin - start) * 0.8f});
        motion._marks.push_back({slow, pin - 5, 9});
        motion._marks.push_back({seconds - 0.75, pin + 2, 14});
        motion._marks.push_back({seconds, to, 0});
    } else {
        const float pin = to + toPin;
        motion._marks.push_back({WindUp, start, 0});
        motion._marks.push_back({WindUp + 0.3, start + 40, fullSpeed(pin - start) * 0.8f});
        motion._marks.push_back({slow, to - 8, 30});
        motion._marks.push_back({seconds - 0.6, pin - 4, 0});
        motion._marks.push_back({seconds, to, 0});
    }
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
