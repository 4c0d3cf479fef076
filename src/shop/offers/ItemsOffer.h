#pragma once

#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "shop/offers/Offer.h"

namespace game {

/// What authors say of an offer whose things are sold one by one, each for its own price.
struct ItemsOfferData : BaseOfferData {
    virtual std::vector<const BuyAbleOfferItem*> Items() const { return {}; }
    std::vector<const OfferPrice*> Prices() const override;
    void CheckContent() const;
    BOOST_DESCRIBE_CLASS(ItemsOfferData, (BaseOfferData), (), (), ())
};

struct ItemsOfferSaveData : BaseOfferSaveData {
    Map<std::string, std::int32_t> BuyAbleOfferItemAmounts;  // how often each can still be bought
    BOOST_DESCRIBE_CLASS(ItemsOfferSaveData, (BaseOfferSaveData), (BuyAbleOfferItemAmounts), (), ())
};

/// The base of such offers.
class ItemsOffer : public BaseOffer {
 public:
    /// What it sells at the moment.
    virtual std::vector<const BuyAbleOfferItem*> Items() const = 0;
    /// How often it can still be bought, where that is limited.
    std::int32_t GetBuyAbleAmount(const BuyAbleOfferItem& item) const;

    bool CanBuy(const BuyAbleOfferItem* item = nullptr) const final;
    void Buy(const BuyAbleOfferItem* item = nullptr) final;
    void CreditPurchase(const std::string& productId) override;

 protected:
    using BaseOffer::BaseOffer;

    virtual void Give(const BuyAbleOfferItem& item) = 0;
    /// When other things take the place of these; the zero date: never.
    virtual DateTime EndOfSelection() const { return {}; }

 private:
    Map<std::string, std::int32_t>& Amounts() const;
    void CountDown(const BuyAbleOfferItem& item);
};

}  // namespace game
