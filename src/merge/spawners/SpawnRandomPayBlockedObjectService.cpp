#include "merge/spawners/SpawnRandomPayBlockedObjectService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(SpawnRandomPayBlockedObjectService);

}  // namespace game
