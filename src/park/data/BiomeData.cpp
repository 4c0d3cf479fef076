#include "park/data/BiomeData.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BiomeData);

}  // namespace game
