#include "ui/effects/EffectService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(EffectService);

}  // namespace game
