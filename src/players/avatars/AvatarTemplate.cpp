#include "players/avatars/AvatarTemplate.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AvatarTemplate);
REGISTER(FrameTemplate);

}  // namespace game
