#include "park/objects/Ride.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "park/objects/Upright.h"

namespace game {

REGISTER(Ride);

void Ride::CheckContent() const {
    if (_way.size() < 3) throw std::runtime_error("a ride needs a way of three points at least");
}

void Ride::Created() {
    _distances = {0};
    for (std::size_t i = 0; i < _way.size(); ++i)
        _distances.push_back(_distances.back() + (_way[(i + 1) % _way.size()] - _way[i]).Length());
}

/// So the cabins keep to the spokes of their wheel, whose clip begins now, too.
void Ride::Activated() { _start = App::Clock().GameSeconds(); }

Vector2 Ride::At(float distance) const {
    const auto next = std::upper_bound(_distances.begin() + 1, _distances.end() - 1, distance);
    const std::size_t from = next - _distances.begin() - 1;
    const float length = _distances[from + 1] - _distances[from];
    return Lerp(_way[from], _way[(from + 1) % _way.size()],
                length > 0 ? (distance - _distances[from]) / length : 0);
}

void Ride::EveryFrame() {
    // In steps, like clips that are calm.
    const double now = App::Clock().GameSeconds(), shown = now - std::fmod(now, Clock::CalmSeconds);
    const float length = _distances.back(),
                first = length *
                        static_cast<float>(std::fmod(std::max(0.0, shown - _start), _seconds) / _seconds);
    const std::size_t count = Object().ChildCount();
    const float gap = _gap > 0 ? _gap : length / static_cast<float>(count);
    for (std::size_t i = 0; i < count; ++i) {
        const float distance = std::fmod(first - gap * static_cast<float>(i), length);
        // Those ahead are drawn over those behind.
        Object().Child(i).SetLocalPosition(
            Upright(At(distance < 0 ? distance + length : distance), -0.001f * static_cast<float>(i)));
    }
}

}  // namespace game
