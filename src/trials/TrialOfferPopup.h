#pragma once

#include "shop/offers/PopupDataOffer.h"
#include "ui/popup/Popup.h"

namespace game {

/// The popup of an offer in tests that are not about what it shows.
class TrialOfferPopup : public Popup<PopupDataOffer> {
    BOOST_DESCRIBE_CLASS(TrialOfferPopup, (BasePopup), (), (), ())
};

}  // namespace game
