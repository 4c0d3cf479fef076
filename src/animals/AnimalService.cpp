#include "animals/AnimalService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AnimalService);

}  // namespace game
