#include "quests/missions/CalendarMissionDisplay.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(CalendarMissionDisplay);

}  // namespace game
