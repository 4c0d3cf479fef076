#include "merge/board/MergeRewardEventAdditionalSettings.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(MergeRewardEventAdditionalSettings);

}  // namespace game
