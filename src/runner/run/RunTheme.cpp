#include "runner/run/RunTheme.h"

#include "engine/describe/Register.h"
#include "engine/draw/Burst.h"

namespace game {

REGISTER(RunTheme);

}  // namespace game
