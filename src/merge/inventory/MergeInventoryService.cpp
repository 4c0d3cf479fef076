#include "merge/inventory/MergeInventoryService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(MergeInventoryService);

}  // namespace game
