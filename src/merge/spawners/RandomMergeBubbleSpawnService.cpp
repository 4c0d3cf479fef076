#include "merge/spawners/RandomMergeBubbleSpawnService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(RandomMergeBubbleSpawnService);

}  // namespace game
