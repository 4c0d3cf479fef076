#include "ui/display/DisplayService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(DisplayService);

}  // namespace game
