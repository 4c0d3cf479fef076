#include "quests/SpecialQuestService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(SpecialQuestService);

}  // namespace game
