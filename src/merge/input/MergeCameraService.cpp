#include "merge/input/MergeCameraService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(MergeCameraService);

}  // namespace game
