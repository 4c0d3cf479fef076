#pragma once

#include <vector>

#include "shop/offers/ItemsOffer.h"

namespace game {

/// Things that are always the same, as long as the offer lasts.
struct ItemCollectionOfferData : ItemsOfferData {
    std::vector<BuyAbleOfferItem> BuyAbleOfferItems;
    bool ResetAmountsOnActivation = false;  // limited things are there anew in each of its runs
    BOOST_DESCRIBE_CLASS(ItemCollectionOfferData, (ItemsOfferData),
                         (BuyAbleOfferItems, ResetAmountsOnActivation), (), ())

    game::OfferType OfferType() const override { return game::OfferType::ItemCollection; }
    std::vector<const BuyAbleOfferItem*> Items() const override;
};

struct ItemCollectionOfferSaveData : ItemsOfferSaveData {
    BOOST_DESCRIBE_CLASS(ItemCollectionOfferSaveData, (ItemsOfferSaveData), (), (), ())
};

class ItemCollectionOffer : public Offer<ItemCollectionOfferData, ItemCollectionOfferSaveData, ItemsOffer> {
 public:
    ItemCollectionOffer(Shared<const ItemCollectionOfferData> data, const Shared<BaseOfferSaveData>& saved);

    std::vector<const BuyAbleOfferItem*> Items() const override { return OfferData().Items(); }
    bool CanActivateAgain() const override;

 private:
    void Refill() override;
    void AddMissing();
    void Give(const BuyAbleOfferItem& item) override;
};

}  // namespace game
