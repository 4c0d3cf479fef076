#include "quests/TutorialService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(TutorialService);

}  // namespace game
