#include "events/spin/PopupSpinEventEnd.h"

#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(PopupSpinEventEnd);

}  // namespace game
