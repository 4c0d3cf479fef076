#include "ui/shop/TarrowinMergeShopService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(TarrowinMergeShopService);

}  // namespace game
