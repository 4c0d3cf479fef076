#include "ui/sound/SoundService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(SoundService);

}  // namespace game
