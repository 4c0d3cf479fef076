#include "ui/hud/ResourceViewModel.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(ResourceViewModel);

}  // namespace game
