#include "park/life/GarbageService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(GarbageService);

}  // namespace game
