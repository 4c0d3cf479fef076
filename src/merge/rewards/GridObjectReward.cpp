#include "merge/rewards/GridObjectReward.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(GridObjectReward);

}  // namespace game
