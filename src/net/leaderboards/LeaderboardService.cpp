#include "net/leaderboards/LeaderboardService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(LeaderboardService);

}  // namespace game
