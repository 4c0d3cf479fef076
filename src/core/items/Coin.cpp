#include "core/items/Coin.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER_SAVED(Coin, "Services.Shop.Items.Coin, Game");

}  // namespace game
