#include "shop/offers/ItemsOffer.h"

#include <stdexcept>
#include <unordered_set>

namespace game {

std::vector<const OfferPrice*> ItemsOfferData::Prices() const {
    std::vector<const OfferPrice*> prices;
    for (auto* item : Items()) prices.push_back(&item->OfferPrice);
    return prices;
}

void ItemsOfferData::CheckContent() const {
    BaseOfferData::CheckContent();
    std::unordered_set<std::string> identifiers;
    for (auto* item : Items()) {
        if (item->UniqueOfferItemId.empty() || !identifiers.insert(item->UniqueOfferItemId).second)
            throw std::runtime_error("each thing needs a \"UniqueOfferItemId\" of its own, not \"" +
                                     item->UniqueOfferItemId + "\"");
        item->OfferPrice.CheckFor({*item}, item->MaxBuyAmount);
    }
    std::unordered_set<std::string> products;
    for (auto* price : Prices()) {
        if (price->ProductTemplate && !products.insert(price->ProductTemplate->ProductId).second)
            throw std::runtime_error("two things cost \"" + price->ProductTemplate->ProductId +
                                     "\": who pays for it later would get the wrong one");
    }
}

Map<std::string, std::int32_t>& ItemsOffer::Amounts() const {
    return static_cast<ItemsOfferSaveData&>(*GetSaveData()).BuyAbleOfferItemAmounts;
}

std::int32_t ItemsOffer::GetBuyAbleAmount(const BuyAbleOfferItem& item) const {
    auto* amount = Amounts().Find(item.UniqueOfferItemId);
    return amount ? *amount : 0;
}

bool ItemsOffer::CanBuy(const BuyAbleOfferItem* item) const {
    return item && (!item->HasMaxBuyAmount() || GetBuyAbleAmount(*item) > 0) && item->OfferPrice.CanAfford();
}

void ItemsOffer::Buy(const BuyAbleOfferItem* item) {
    if (!CanBuy(item)) return OnOfferBuyFailed.Raise();
    // Until it is paid, other things may have taken their place, even the same one anew.
    Pay(item->OfferPrice, {this, [this, item = *item, selection = EndOfSelection()] {
                               Give(item);
                               if (selection == EndOfSelection()) CountDown(item);
                           }});
}

void ItemsOffer::CountDown(const BuyAbleOfferItem& item) {
    auto* amount = Amounts().Find(item.UniqueOfferItemId);
    if (amount && *amount > 0) --*amount;
}

void ItemsOffer::CreditPurchase(const std::string& productId) {
    for (auto* item : static_cast<const ItemsOfferData&>(OfferData()).Items()) {
        if (!item->OfferPrice.IsFor(productId)) continue;
        Give(*item);
        return CountDown(*item);
    }
}

}  // namespace game
