#include "runner/window/AlpacaRunTabLeaderboard.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AlpacaRunTabLeaderboard);

void AlpacaRunTabLeaderboard::Created() {}

}  // namespace game
