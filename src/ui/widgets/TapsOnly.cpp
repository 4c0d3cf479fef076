#include "ui/widgets/TapsOnly.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(TapsOnly);

}  // namespace game
