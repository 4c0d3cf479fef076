#include "players/AvatarService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AvatarService);

}  // namespace game
