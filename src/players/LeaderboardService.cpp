#include "players/LeaderboardService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(LeaderboardService);

}  // namespace game
