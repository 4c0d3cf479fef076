#include "net/profiles/PlayerProfile.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(PlayerProfile);

void PlayerProfile::AllRegistered() {}

}  // namespace game
