#include "park/GarbageService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(GarbageService);

}  // namespace game
