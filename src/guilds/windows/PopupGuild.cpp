#include "guilds/windows/PopupGuild.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(PopupGuild);

}  // namespace game
