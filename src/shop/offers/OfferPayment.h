#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/base/Callback.h"
#include "shop/offers/OfferPrice.h"

namespace game {

/// One payment, from the moment at which the player agrees to a price. However it ends, it calls one of its
/// two actions, once, and hears of nothing any more. The OfferService keeps the one that is under way, and
/// ends it when a product has been given.
class OfferPayment : public Owner {
 public:
    OfferPayment(OfferPrice price, Callback<> success, Callback<> failure, std::string offerId)
        : _price(std::move(price)),
          _success(std::move(success)),
          _failure(std::move(failure)),
          _offerId(std::move(offerId)) {}

    /// It may end before this returns.
    void Begin();
    /// Once a second.
    void Tick();
    /// Ends it if its video has been watched, without waiting for the next second.
    void PayOutVideo();
    /// Nothing when it is over.
    void End(bool isPaid);

    bool IsOver() const { return _isOver; }
    /// Its video has closed, and the reward may still come, or never.
    bool AwaitsReward() const { return !_isOver && _isClosed && !_isRewarded; }
    bool IsFor(const std::string& productId) const { return !_isOver && _price.IsFor(productId); }
    /// The offer that is paid for, if any.
    const std::string& OfferId() const { return _offerId; }

 private:
    void Ask();
    void BuyProduct();
    void WatchVideo();

    OfferPrice _price;
    Callback<> _success, _failure;
    std::string _offerId;
    bool _isOver = false;
    bool _isRewarded = false, _isClosed = false;  // the video
    int _ticksSinceClosed = 0;
};

}  // namespace game
