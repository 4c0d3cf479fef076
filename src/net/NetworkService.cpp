#include "net/NetworkService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(NetworkService);

}  // namespace game
