#pragma once

#include <vector>

#include "shop/offers/Offer.h"

namespace game {

/// A bundle: some things for one price.
struct DefaultOfferData : BaseOfferData {
    game::OfferPrice OfferPrice;
    std::vector<OfferItem> OfferItems;
    std::int32_t MaxBuyAmount = 0;         // how often it can be bought; 0: as often as the player likes
    bool ResetAmountOnActivation = false;  // so often in each of its runs
    BOOST_DESCRIBE_CLASS(DefaultOfferData, (BaseOfferData),
                         (OfferPrice, OfferItems, MaxBuyAmount, ResetAmountOnActivation), (), ())

    bool HasMaxBuyAmount() const { return MaxBuyAmount > 0; }
    game::OfferType OfferType() const override { return game::OfferType::Default; }
    std::vector<const game::OfferPrice*> Prices() const override { return {&OfferPrice}; }
    void CheckContent() const;
};

struct DefaultOfferSaveData : BaseOfferSaveData {
    std::int32_t BuyAbleAmount = 0;  // how often it can still be bought
    BOOST_DESCRIBE_CLASS(DefaultOfferSaveData, (BaseOfferSaveData), (BuyAbleAmount), (), ())
};

class DefaultOffer : public Offer<DefaultOfferData, DefaultOfferSaveData> {
 public:
    DefaultOffer(Shared<const DefaultOfferData> data, const Shared<BaseOfferSaveData>& saved);

    bool CanBuy(const BuyAbleOfferItem* = nullptr) const override;
    void Buy(const BuyAbleOfferItem* = nullptr) override;
    bool CanActivateAgain() const override;
    void CreditPurchase(const std::string& productId) override;

 private:
    bool IsSoldOut() const override;
    void Refill() override;
    void Give();
};

}  // namespace game
