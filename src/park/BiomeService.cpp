#include "park/BiomeService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BiomeService);

}  // namespace game
