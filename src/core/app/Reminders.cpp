#include "core/app/Reminders.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(Reminders);

void Reminders::Begin() {}

}  // namespace game
