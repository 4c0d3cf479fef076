#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/base/Map.h"
#include "engine/scene/Component.h"

namespace game {

/// Knows where in the park the steps of the calendar missions are marked. It is there once the park is
/// loaded.
class CalendarTaskDisplayPositionHelper : public Component {
 public:
    static Ref<CalendarTaskDisplayPositionHelper> Instance;

    /// By mission and step: "calendarMission_1_3".
    const Map<std::string, Ref<SceneObject>>& DisplayPositions() const { return _displayPositions; }

    void Created() override { Instance = this; }

 private:
    Map<std::string, Ref<SceneObject>> _displayPositions;
    BOOST_DESCRIBE_CLASS(CalendarTaskDisplayPositionHelper, (Component), (), (), (_displayPositions))
};

}  // namespace game
