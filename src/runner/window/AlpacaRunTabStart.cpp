#include "runner/window/AlpacaRunTabStart.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AlpacaRunTabStart);

void AlpacaRunTabStart::Created() {}

}  // namespace game
