#include "events/advent/EventChristmasCalendarHelper.h"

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
    }
}

void EventChristmasCalendarHelper::CheckContent() const {
    const std::size_t spots = Object().ChildCount();  // none on what places build on
    if (spots != 0 && spots != EventChristmasCalendar::Days)
        throw std::runtime_error("there must be a spot for each day of the advent calendar");
}

}  // namespace game
