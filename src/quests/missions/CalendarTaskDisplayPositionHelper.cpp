#include "quests/missions/CalendarTaskDisplayPositionHelper.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(CalendarTaskDisplayPositionHelper);

Ref<CalendarTaskDisplayPositionHelper> CalendarTaskDisplayPositionHelper::Instance;

}  // namespace game
