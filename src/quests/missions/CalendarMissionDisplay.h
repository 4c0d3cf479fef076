#pragma once

#include "ui/display/Display.h"

namespace game {

/// Marks in the park where the mission goes on. A `CalendarMissionButton` on it does the rest.
class CalendarMissionDisplay : public Display<> {
    BOOST_DESCRIBE_CLASS(CalendarMissionDisplay, (BaseDisplay), (), (), ())
};

}  // namespace game
