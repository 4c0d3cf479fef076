#include "quests/QuestService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(QuestService);

}  // namespace game
