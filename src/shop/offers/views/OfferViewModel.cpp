#include "shop/offers/views/OfferViewModel.h"

#include "engine/describe/Register.h"
#include "shop/offers/views/OfferSign.h"

namespace game {

void OfferViewModel::Setup(const Shared<IOffer>& offer) {
    Need<OfferSign>().Show(offer);
    Fill(offer);
}

}  // namespace game
