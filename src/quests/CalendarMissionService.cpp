#include "quests/CalendarMissionService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(CalendarMissionService);

}  // namespace game
