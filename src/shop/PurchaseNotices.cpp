#include "shop/PurchaseNotices.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(PurchaseNotices);

void PurchaseNotices::AllRegistered() {}

}  // namespace game
