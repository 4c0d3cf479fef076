#pragma once

#include "shop/offers/IOffer.h"
#include "shop/offers/PopupDataOffer.h"
#include "ui/popup/Popup.h"

namespace game {

/// An offer that can be bought as long as nobody says otherwise.
struct TrialOffer : IOffer, IOfferDataPopupSideEntry {
    Template<SceneObject> Popup;
    bool Active = true, ShowsPopup = true;

    const IOfferData& OfferData() const override { return *this; }
    bool IsActive() const override { return Active; }
    game::OfferType OfferType() const override { return game::OfferType::Default; }
    bool ShowPopupOnActivation() const override { return ShowsPopup; }
    Template<SceneObject> PopupPrefab() const override { return Popup; }
};

class TrialOfferPopup : public game::Popup<PopupDataOffer> {
    BOOST_DESCRIBE_CLASS(TrialOfferPopup, (BasePopup), (), (), ())
};

/// A button of a test scene that begins an offer.
class BeginsOffer : public Component {
 public:
    void Created() override;

 private:
    Template<SceneObject> _popup;
    BOOST_DESCRIBE_CLASS(BeginsOffer, (Component), (), (), (_popup))
};

}  // namespace game
