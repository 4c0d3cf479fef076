#include "quests/CalendarMissionService.h"

#include "core/services/GetService.h"
#include "core/unlock/UnlockService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(CalendarMissionService);

void CalendarMissionService::AllRegistered() { GetService<UnlockService>().Register(*this); }

}  // namespace game
