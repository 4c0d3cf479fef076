#pragma once

#include <boost/describe/class.hpp>

#include "park/data/BiomeType.h"

namespace game {

/// One step of a calendar mission, as its authors made it.
struct CalendarMissionStepData {
    game::BiomeType BiomeType = game::BiomeType::None;  // where its marker stands
    BOOST_DESCRIBE_CLASS(CalendarMissionStepData, (), (BiomeType), (), ())

    /// The player has done what it asks for.
    bool TasksFulfilled() const { return false; }
};

}  // namespace game
