#include "trials/ShowsReward.h"

#include "engine/describe/Register.h"
#include "merge/rewards/RewardEntry.h"

namespace game {

REGISTER(ShowsReward);

void ShowsReward::Started() { Need<RewardEntry>().Setup(_reward); }

}  // namespace game
