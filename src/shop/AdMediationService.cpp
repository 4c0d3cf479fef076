#include "shop/AdMediationService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(AdMediationService);

}  // namespace game
