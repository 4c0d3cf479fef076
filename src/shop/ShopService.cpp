#include "shop/ShopService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(ShopService);

}  // namespace game
