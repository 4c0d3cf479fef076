#include "events/spin/SpinLook.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(SpinLook);

}  // namespace game
