#include "core/net/WebSocketService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(WebSocketService);

}  // namespace game
