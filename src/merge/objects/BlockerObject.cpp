#include "merge/objects/BlockerObject.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER_SAVED(BlockerObject, "Services.MergeGrid.Data.BlockerObject, Game");

}  // namespace game
