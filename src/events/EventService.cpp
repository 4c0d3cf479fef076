#include "events/EventService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(EventService);

}  // namespace game
