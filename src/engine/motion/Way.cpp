#include "engine/motion/Way.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"

namespace engine {

REGISTER(Way);

namespace {

constexpr int StepsBetweenPoints = 16;

/// How far the way leads to the right on the screen.
float ToTheRight(Vector2 way) { return Camera::OnView(Camera::Direction::Park, {way.x, 0, way.y}).x; }

/// The smooth curve through the second and third of four points. Weighing their distances keeps it from
/// swinging out where a short piece follows a long one.
struct Bend {
    Vector2 From, To, Leave, Arrive;

    Bend(Vector2 before, Vector2 from, Vector2 to, Vector2 after) : From(from), To(to) {
        const float first = std::sqrt((from - before).Length()), middle = std::sqrt((to - from).Length()),
                    last = std::sqrt((after - to).Length());
        Leave = (from - before) * (middle / first) - (to - before) * (middle / (first + middle)) + to - from;
        Arrive = to - from - (after - from) * (middle / (middle + last)) + (after - to) * (middle / last);
    }
    Vector2 At(float t) const {
        const float square = t * t, cube = square * t;
        return From * (2 * cube - 3 * square + 1) + To * (3 * square - 2 * cube) +
               Leave * (cube - 2 * square + t) + Arrive * (cube - square);
    }
};

}  // namespace

void Way::CheckContent() const {
    if (_points.size() < 2) throw std::runtime_error("a way needs two points at least");
    if (std::adjacent_find(_points.begin(), _points.end()) != _points.end())
        throw std::runtime_error("a point stands there twice in a row");
}

const std::vector<Way::Step>& Way::Steps() const {
    if (!_steps.empty()) return _steps;
    CheckContent();
    const std::vector<Vector2>& points = _points;
    const std::size_t last = points.size() - 1;
    _steps.push_back({points[0], 0, ToTheRight(points[last] - points[0]) > 0});
    for (std::size_t i = 0; i < last; ++i) {
        // Beyond its ends the way would go straight on.
        const Vector2 before = i > 0 ? points[i - 1] : points[0] * 2 - points[1];
        const Vector2 after = i + 1 < last ? points[i + 2] : points[last] * 2 - points[last - 1];
        const Bend bend(before, points[i], points[i + 1], after);
        for (int step = 1; step <= StepsBetweenPoints; ++step) {
            const Step& from = _steps.back();
            const Vector2 point = bend.At(static_cast<float>(step) / StepsBetweenPoints);
            const float length = (point - from.Point).Length(), across = ToTheRight(point - from.Point);
            // One who goes straight up or down the screen keeps looking where they looked.
            const bool isClear = std::abs(across) > 0.1f * length;
            _steps.push_back({point, from.Distance + length, isClear ? across > 0 : from.ToTheRight});
        }
    }
    return _steps;
}

Way::Place Way::At(float share) const {
    const std::vector<Step>& steps = Steps();
    const float distance = std::clamp(share, 0.0f, 1.0f) * steps.back().Distance;
    auto next = std::find_if(steps.begin() + 1, steps.end() - 1,
                             [&](const Step& step) { return step.Distance >= distance; });
    const Step &from = next[-1], &to = *next;
    const float length = to.Distance - from.Distance;
    const Vector2 point = Lerp(from.Point, to.Point, length > 0 ? (distance - from.Distance) / length : 1);
    const Vector2 forward = to.Point - from.Point;
    return {Object().ToWorld({point.x, 0, point.y}), {forward.x, 0, forward.y}, to.ToTheRight};
}

}  // namespace engine
