#include "shop/IAPService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(IAPService);

}  // namespace game
