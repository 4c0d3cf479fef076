#include "ui/input/InputMode.h"

#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"

namespace game {

REGISTER(InputMode);

}  // namespace game
