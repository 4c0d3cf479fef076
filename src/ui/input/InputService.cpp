#include "ui/input/InputService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(InputService);

}  // namespace game
