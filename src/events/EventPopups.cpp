#include "events/EventPopups.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(EventPopups);

void EventPopups::AllRegistered() {}

}  // namespace game
