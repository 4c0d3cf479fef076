#include "shop/OfferService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(OfferService);

}  // namespace game
