#include "runner/window/AlpacaRunTabOffer.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AlpacaRunTabOffer);

void AlpacaRunTabOffer::Created() {}

}  // namespace game
