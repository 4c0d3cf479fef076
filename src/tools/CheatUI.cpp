#include "tools/CheatUI.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(CheatUI);

}  // namespace game
