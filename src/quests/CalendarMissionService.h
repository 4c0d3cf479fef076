#pragma once

#include <cstdint>

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"

namespace game {

/// The long missions that lead through the park, in steps.
class CalendarMissionService : public InitializableService, public virtual IInitializationProgressService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    std::int32_t ActiveCalendarMission() const { return 0; }
    std::int32_t ActiveCalendarMissionStep() const { return 0; }

 private:
    BOOST_DESCRIBE_CLASS(CalendarMissionService, (InitializableService), (), (), ())
};

}  // namespace game
