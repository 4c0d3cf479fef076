#include "park/ParkNotices.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(ParkNotices);

void ParkNotices::AllRegistered() {}

}  // namespace game
