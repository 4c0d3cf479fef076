#include "ui/popup/PopupService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(PopupService);

}  // namespace game
