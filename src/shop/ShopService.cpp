#include "shop/ShopService.h"

#include "core/services/GetService.h"
#include "core/unlock/UnlockService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(ShopService);

void ShopService::AllRegistered() { GetService<UnlockService>().Register(*this); }

}  // namespace game
