#include "park/life/WateringPlantService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(WateringPlantService);

}  // namespace game
