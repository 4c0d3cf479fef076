#include "guilds/GuildService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(GuildService);

}  // namespace game
