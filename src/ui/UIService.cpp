#include "ui/UIService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(UIService);

}  // namespace game
