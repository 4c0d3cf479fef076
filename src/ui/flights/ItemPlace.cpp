#include "ui/flights/ItemPlace.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(ItemPlace);

}  // namespace game
