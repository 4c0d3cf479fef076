#include "ui/popups/PopupServerInfo.h"

#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(PopupServerInfo);

}  // namespace game
