#include "shop/offers/views/RestsWhilePaying.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Group.h"
#include "shop/offers/OfferService.h"

namespace game {

REGISTER(RestsWhilePaying);

void RestsWhilePaying::EveryFrame() {
    auto& payments = GetService<OfferService>();
    Need<Group>().SetInteractable(!payments.BuyPending() || payments.AwaitsReward());
}

}  // namespace game
