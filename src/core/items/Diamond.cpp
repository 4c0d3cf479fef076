#include "core/items/Diamond.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER_SAVED(Diamond, "Services.Shop.Items.Diamond, Game");

}  // namespace game
