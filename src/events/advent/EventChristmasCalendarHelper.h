#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "events/advent/EventChristmasCalendarPresent.h"

namespace game {

/// Where the presents of the advent calendar lie in a place: on the children, the first one's on the first.
/// Spots that the calendar has no present for stay empty. Stars lead from one to the next, and now and then
/// footprints.
class EventChristmasCalendarHelper : public Component {
 public:
    /// Lays them there. A place has one set, also when a new run finds that of an old one.
    void Setup(EventChristmasCalendar& calendar);
    void Clear();

    /// Throws when a place has fewer spots than the calendar has presents.
    void CheckContent() const;

 private:
    void LayWay(const SceneObject& from, SceneObject& to, bool ofStars);
    SceneObject& AddFootprints(SceneObject& to, Vector3 way);

    Template<EventChristmasCalendarPresent> _prefab;
    Template<SceneObject> _star;
    Template<SceneObject> _stepsAcross, _stepsSlant, _stepsUp;  // to the right, down to the right, and up
    BOOST_DESCRIBE_CLASS(EventChristmasCalendarHelper, (Component), (), (),
                         (_prefab, _star, _stepsAcross, _stepsSlant, _stepsUp))
};

}  // namespace game
