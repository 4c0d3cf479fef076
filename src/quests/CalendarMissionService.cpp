#include "quests/CalendarMissionService.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "park/map/BiomeService.h"
#include "quests/CalendarTaskDisplayPositionHelper.h"

namespace game {

REGISTER(CalendarMissionService);

SceneObject* CalendarMissionService::MarkerOfActiveStep() const {
    auto step = GetActiveCalendarMissionStep();
    auto& markers = CalendarTaskDisplayPositionHelper::Instance;
    if (!step || !markers || step->BiomeType != GetService<BiomeService>().BiomeType()) return nullptr;
    auto* marker =
        markers->DisplayPositions().Find("calendarMission_" + std::to_string(ActiveCalendarMission()) + "_" +
                                         std::to_string(ActiveCalendarMissionStep()));
    return marker ? marker->Get() : nullptr;
}

}  // namespace game
