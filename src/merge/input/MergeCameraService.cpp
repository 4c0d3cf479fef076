#include "merge/input/MergeCameraService.h"

#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"

namespace game {

REGISTER(MergeCameraService);

}  // namespace game
