#include "ui/SpriteService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(SpriteService);

}  // namespace game
