#pragma once

#include "engine/base/Shared.h"
#include "engine/base/Signal.h"
#include "shop/offers/BaseOfferData.h"
#include "shop/offers/BaseOfferSaveData.h"

namespace game {

/// One offer as it stands for this player. The OfferService makes and keeps it, and says when it begins and
/// ends.
///
/// Whoever shows it may `Buy` from it at any time. The attempt ends with one of the two signals, often before
/// `Buy` returns, and by then the player has what was bought. So subscribe first, and unsubscribe when one
/// comes: others may buy from the same offer.
class IOffer {
 public:
    virtual ~IOffer() = default;

    Signal<> OnOfferBuySuccess, OnOfferBuyFailed;

    virtual const BaseOfferData& OfferData() const = 0;
    virtual const Shared<BaseOfferSaveData>& GetSaveData() const = 0;

    /// The thing is one of the offer's, where it sells them one by one; a bundle or a chain needs none.
    virtual bool CanBuy(const BuyAbleOfferItem* item = nullptr) const = 0;
    virtual void Buy(const BuyAbleOfferItem* item = nullptr) = 0;
    /// Its time runs, and it isn't sold out.
    virtual bool IsActive() const = 0;

    // For the OfferService only.
    virtual void ActivateOffer() = 0;
    virtual void DeactivateOffer() = 0;
    /// Nothing speaks against it but the time.
    virtual bool CanActivateAgain() const = 0;
    /// Once a second while it is active.
    virtual void Tick() = 0;
    /// The store delivers a product of this offer that nobody waits for any more. The player gets what it
    /// paid for, whatever has become of the offer.
    virtual void CreditPurchase(const std::string& productId) = 0;
};

}  // namespace game
