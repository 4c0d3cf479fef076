#include "story/CutsceneService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(CutsceneService);

}  // namespace game
