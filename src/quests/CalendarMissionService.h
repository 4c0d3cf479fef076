#pragma once

#include <cstdint>

#include "core/services/PreloadingService.h"
#include "core/unlock/UnlockAble.h"
#include "quests/CalendarMissionStepData.h"

namespace game {

/// The long missions that lead through the park, in steps.
class CalendarMissionService : public PreloadingService, public UnlockAble {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    std::int32_t ActiveCalendarMission() const { return 0; }
    std::int32_t ActiveCalendarMissionStep() const { return 0; }
    /// None when there are no missions.
    Shared<const CalendarMissionStepData> GetActiveCalendarMissionStep() const { return _activeStep; }
    void SetActiveCalendarMissionStep(Shared<const CalendarMissionStepData> step) {
        _activeStep = std::move(step);
    }
    /// Where the active step is marked in the part of the world that is loaded, or none.
    SceneObject* MarkerOfActiveStep() const;

 private:
    BOOST_DESCRIBE_CLASS(CalendarMissionService, (PreloadingService, UnlockAble), (), (), ())

    Shared<const CalendarMissionStepData> _activeStep;
};

}  // namespace game
