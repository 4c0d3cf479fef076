#include "events/spin/wheel/WheelOfFortuneTemplate.h"

#include "engine/describe/Register.h"
#include "story/scenes/CutsceneData.h"

namespace game {

REGISTER(WheelOfFortuneTemplate);

}  // namespace game
