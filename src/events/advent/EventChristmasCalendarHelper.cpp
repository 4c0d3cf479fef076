#include "events/advent/EventChristmasCalendarHelper.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "events/advent/EventChristmasCalendar.h"

namespace game {

REGISTER(EventChristmasCalendarHelper);

void EventChristmasCalendarHelper::Clear() {
    for (std::size_t i = 0; i < Object().ChildCount(); ++i) Object().Child(i).DestroyChildren();
}

void EventChristmasCalendarHelper::Setup(EventChristmasCalendar& calendar) {
    Clear();
    const std::size_t presents = std::min(Object().ChildCount(), calendar.CalendarEntries.size());
    for (std::size_t i = 0; i < presents; ++i) {
        SceneObject& spot = Object().Child(i);
        Instantiate(_prefab, spot).Setup(calendar, static_cast<std::int32_t>(i) + 1);
        if (i > 0) LayWay(Object().Child(i - 1), spot, i % 3 != 0);
    }
}

/// It belongs to the present that it leads to, and goes with that.
void EventChristmasCalendarHelper::LayWay(const SceneObject& from, SceneObject& to, bool ofStars) {
    constexpr float BelowPresents = 1.1f;  // so much of it at each end, in cells
    const Vector3 way = to.Position() - from.Position();
    const float gap = ofStars ? 0.8f : 1.3f, seen = way.Length() - 2 * BelowPresents;
    if (seen < 0) return;
    const int last = static_cast<int>(seen / gap);
    for (int i = 0; i <= last; ++i) {
        const float fromMiddle = gap * (static_cast<float>(i) - static_cast<float>(last) / 2);
        SceneObject& step = ofStars ? Instantiate(_star, to) : AddFootprints(to, way);
        step.SetLocalPosition(way * (fromMiddle / way.Length() - 0.5f));
    }
}

/// They are drawn for three directions, and mirrored for the others.
SceneObject& EventChristmasCalendarHelper::AddFootprints(SceneObject& to, Vector3 way) {
    const Vector2 onView{way.z - way.x, -(way.x + way.z) / 2};
    const float wide = std::abs(onView.x), high = std::abs(onView.y);
    const bool leadsAcross = high < 0.4f * wide, leadsUp = wide < 0.4f * high;
    SceneObject& steps = Instantiate(leadsAcross ? _stepsAcross : leadsUp ? _stepsUp : _stepsSlant, to);
    const bool mirrorsX = onView.x < 0, mirrorsY = !leadsAcross && (onView.y < 0) == leadsUp;
    steps.SetLocalScale({mirrorsX ? -1.0f : 1.0f, mirrorsY ? -1.0f : 1.0f, 1});
    return steps;
}

void EventChristmasCalendarHelper::CheckContent() const {
    const std::size_t spots = Object().ChildCount();  // none on what places build on
    const auto calendar = App::Content().GetPrefab<EventChristmasCalendar>("EventChristmasCalendar");
    if (spots != 0 && spots < calendar->CalendarEntries.size())
        throw std::runtime_error("there must be a spot for each present of the advent calendar");
}

}  // namespace game
