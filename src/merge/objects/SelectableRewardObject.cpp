#include "merge/objects/SelectableRewardObject.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(SelectableRewardMergeObjectTemplate);
REGISTER_SAVED(SelectableRewardObject, "SelectableRewardObject, Game");

}  // namespace game
