#include "park/care/WateringPlantService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(WateringPlantService);

}  // namespace game
