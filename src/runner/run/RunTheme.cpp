#include "runner/run/RunTheme.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(RunTheme);

}  // namespace game
