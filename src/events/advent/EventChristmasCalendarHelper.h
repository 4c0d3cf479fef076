#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "events/advent/EventChristmasCalendarPresent.h"

namespace game {

/// Where the presents of the advent calendar lie in a place: on the children, the first one's on the first.
class EventChristmasCalendarHelper : public Component {
 public:
    /// Lays them there. A place has one set, also when a new run finds that of an old one.
    void Setup(EventChristmasCalendar& calendar);

    /// Throws when a place has too few.
    void CheckContent() const;

 private:
    Template<EventChristmasCalendarPresent> _prefab;
    BOOST_DESCRIBE_CLASS(EventChristmasCalendarHelper, (Component), (), (), (_prefab))
};

}  // namespace game
