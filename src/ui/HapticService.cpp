#include "ui/HapticService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(HapticService);

}  // namespace game
