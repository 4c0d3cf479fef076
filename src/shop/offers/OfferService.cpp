#include "shop/offers/OfferService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(OfferService);

}  // namespace game
