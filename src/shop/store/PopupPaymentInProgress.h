#pragma once

#include "ui/popup/Popup.h"

namespace game {

/// Stands above everything from the payment until the player has what was bought, or hears why not. Nobody
/// can close it: it goes with the first end of a purchase.
class PopupPaymentInProgress : public Popup<> {
 private:
    void Fill() override;

    BOOST_DESCRIBE_CLASS(PopupPaymentInProgress, (BasePopup), (), (), ())
};

}  // namespace game
