#include "events/spin/wheel/WheelOfFortuneTemplate.h"

#include "engine/describe/Register.h"
#include "events/spin/wheel/PopupWheelOfFortune.h"
#include "story/scenes/CutsceneData.h"

namespace game {

REGISTER(WheelOfFortuneTemplate);

}  // namespace game
