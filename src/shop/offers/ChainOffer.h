#pragma once

#include <vector>

#include "shop/offers/Offer.h"

namespace game {

/// A step of a chain.
struct ChainOfferEntry {
    bool UseSilverFrame = false;
    game::OfferPrice OfferPrice;
    std::vector<OfferItem> OfferItems;
    BOOST_DESCRIBE_CLASS(ChainOfferEntry, (), (UseSilverFrame, OfferPrice, OfferItems), (), ())
};

/// Bundles that are bought one after another, each for its own price.
struct ChainOfferData : BaseOfferData {
    std::vector<ChainOfferEntry> ChainOfferEntries;
    BOOST_DESCRIBE_CLASS(ChainOfferData, (BaseOfferData), (ChainOfferEntries), (), ())

    game::OfferType OfferType() const override { return game::OfferType::Chain; }
    std::vector<const OfferPrice*> Prices() const override;
    void CheckContent() const;
};

struct ChainOfferSaveData : BaseOfferSaveData {
    std::int32_t ActualOfferIndex = 1;  // of the step that is bought next
    BOOST_DESCRIBE_CLASS(ChainOfferSaveData, (BaseOfferSaveData), (ActualOfferIndex), (), ())
};

class ChainOffer : public Offer<ChainOfferData, ChainOfferSaveData> {
 public:
    ChainOffer(Shared<const ChainOfferData> data, const Shared<BaseOfferSaveData>& saved)
        : Offer(std::move(data), saved) {}

    /// Steps are counted from 1. None once the chain is over.
    const ChainOfferEntry* Entry(std::int32_t index) const;
    std::int32_t ActualOfferIndex() const { return Saved().ActualOfferIndex; }

    bool CanBuy(const BuyAbleOfferItem* = nullptr) const override;
    void Buy(const BuyAbleOfferItem* = nullptr) override;
    bool CanActivateAgain() const override { return true; }
    void CreditPurchase(const std::string& productId) override;

 private:
    bool IsSoldOut() const override { return !Entry(ActualOfferIndex()); }
    void Refill() override { Record().ActualOfferIndex = 1; }
    void Give(std::int32_t index);
};

}  // namespace game
