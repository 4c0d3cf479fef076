#include "shop/OfferPopups.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(OfferPopups);

void OfferPopups::AllRegistered() {}

}  // namespace game
