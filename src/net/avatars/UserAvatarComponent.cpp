#include "net/avatars/UserAvatarComponent.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(UserAvatarComponent);

}  // namespace game
