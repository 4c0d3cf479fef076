#include "core/items/Energy.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER_SAVED(Energy, "Services.Shop.Items.Energy, Game");

}  // namespace game
