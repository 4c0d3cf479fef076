#include "animals/CustomizationService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(CustomizationService);

}  // namespace game
