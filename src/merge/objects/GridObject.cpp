#include "merge/objects/GridObject.h"

#include "engine/describe/Register.h"
#include "merge/objects/BaseMergeObject.h"
#include "merge/objects/BlockerObject.h"

namespace game {

// Saves know them by these names.
REGISTER_SAVED(BaseMergeObject, "Services.MergeGrid.Data.BaseMergeObject, Game");
REGISTER_SAVED(BlockerObject, "Services.MergeGrid.Data.BlockerObject, Game");

}  // namespace game
