#include "park/care/GarbageService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(GarbageService);

}  // namespace game
