#include "events/advent/EventChristmasCalendarHelper.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "events/advent/EventChristmasCalendar.h"

namespace game {

REGISTER(EventChristmasCalendarHelper);

void EventChristmasCalendarHelper::Setup(EventChristmasCalendar& calendar) {
    for (std::size_t i = 0; i < Object().ChildCount(); ++i) {
        SceneObject& spot = Object().Child(i);
        spot.DestroyChildren();
        Instantiate(_prefab, spot).Setup(calendar, static_cast<std::int32_t>(i) + 1);
        if (i > 0) LayWay(spot, Object().Child(i - 1), i % 3 != 0);
    }
}

/// Back to the one before, so that it goes with its present.
void EventChristmasCalendarHelper::LayWay(SceneObject& to, const SceneObject& from, bool ofStars) {
    constexpr float Plate = 1.1f;  // so much of the way lies below a present, in cells
    const Vector3 way = to.Position() - from.Position();
    const float length = std::hypot(way.x, way.z), gap = ofStars ? 0.8f : 1.3f;
    if (length < 2 * Plate) return;
    const Vector2 onView{way.z - way.x, -(way.x + way.z) / 2};
    const float slope = std::abs(onView.y) / std::max(std::abs(onView.x), 0.01f);
    const float right = onView.x < 0 ? -1 : 1, up = onView.y < 0 ? -1 : 1;
    const bool isAcross = slope<0.4f, isUp = slope> 2.5f;
    const int count = static_cast<int>((length - 2 * Plate) / gap) + 1;
    for (int i = 0; i < count; ++i) {
        auto& step = Instantiate(ofStars    ? _star
                                 : isAcross ? _stepsAcross
                                 : isUp     ? _stepsUp
                                            : _stepsSlant,
                                 to);
        const float back = length / 2 + gap * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
        step.SetLocalPosition(way * (-back / length));
        if (!ofStars) step.SetLocalScale({right, isAcross ? 1 : isUp ? up : -up, 1});
    }
}

void EventChristmasCalendarHelper::CheckContent() const {
    const std::size_t spots = Object().ChildCount();  // none on what places build on
    if (spots != 0 && spots != EventChristmasCalendar::Days)
        throw std::runtime_error("there must be a spot for each day of the advent calendar");
}

}  // namespace game
