#pragma once

#include "engine/scene/Component.h"
#include "shop/offers/OfferItem.h"

namespace game {

class IOffer;
class OfferPriceDisplay;

/// Sells an offer, or a single thing in it. It can be pressed only while that can be bought. The offer gives
/// what was bought; whoever has set the button up celebrates it. The prefab of its name is one.
class OfferBuyButton : public Component {
 public:
    /// The player has bought it here, and has it.
    Signal<> OnBought;

    void Sell(Shared<IOffer> offer, const OfferPrice& price, const BuyAbleOfferItem* item = nullptr);
    /// It shows its price, but it is not its turn yet.
    void SetLocked(bool isLocked);

    void Created() override;

 private:
    void Refresh();
    void Buy();
    void Bought();
    void StopListening();

    Ref<OfferPriceDisplay> _face;
    BOOST_DESCRIBE_CLASS(OfferBuyButton, (Component), (), (), (_face))

    Shared<IOffer> _offer;
    const BuyAbleOfferItem* _item = nullptr;  // the offer's
    bool _isLocked = false;
};

}  // namespace game
