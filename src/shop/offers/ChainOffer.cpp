#include "shop/offers/ChainOffer.h"

#include <stdexcept>

#include "core/analytics/TrackEvent.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(ChainOfferData);
REGISTER_SAVED(ChainOfferSaveData, "Brisvane.Service.Offer.ChainOfferSaveData, Game");

std::vector<const OfferPrice*> ChainOfferData::Prices() const {
    std::vector<const OfferPrice*> prices;
    for (auto& entry : ChainOfferEntries) prices.push_back(&entry.OfferPrice);
    return prices;
}

void ChainOfferData::CheckContent() const {
    BaseOfferData::CheckContent();
    if (OfferPrefab && !PopupPrefab)
        throw std::runtime_error("its shelf leads to its popup, and it has none: \"PopupPrefab\"");
    for (auto& entry : ChainOfferEntries) {
        if (entry.OfferPrice.OfferPriceType == OfferPriceType::InventoryItem)
            throw std::runtime_error("a step can't be paid in items: its box has no button for that");
        entry.OfferPrice.CheckFor(entry.OfferItems, 1);
    }
}

const ChainOfferEntry* ChainOffer::Entry(std::int32_t index) const {
    auto& entries = OfferData().ChainOfferEntries;
    return index < 1 || index > std::ssize(entries) ? nullptr : &entries[index - 1];
}

bool ChainOffer::CanBuy(const BuyAbleOfferItem*) const {
    auto* entry = Entry(ActualOfferIndex());
    return entry && entry->OfferPrice.CanAfford();
}

void ChainOffer::Buy(const BuyAbleOfferItem*) {
    if (!CanBuy()) return OnOfferBuyFailed.Raise();
    const std::int32_t index = ActualOfferIndex();
    Pay(Entry(index)->OfferPrice, {this, [this, index] { Give(index); }});
}

/// The chain may have begun anew since the step was chosen. What was paid for is given all the same.
void ChainOffer::Give(std::int32_t index) {
    auto& entry = *Entry(index);
    Credit(entry.OfferItems, entry.OfferPrice);
    if (index == ActualOfferIndex()) ++Record().ActualOfferIndex;
    TrackEvent("ChainOffer_Collected_" + OfferData().OfferId() + "_" + std::to_string(index));
}

/// Several steps may cost the same product: the next one is meant.
void ChainOffer::CreditPurchase(const std::string& productId) {
    auto* next = Entry(ActualOfferIndex());
    if (next && next->OfferPrice.IsFor(productId)) return Give(ActualOfferIndex());
    for (std::int32_t index = 1; auto* entry = Entry(index); ++index) {
        if (entry->OfferPrice.IsFor(productId)) return Give(index);
    }
}

}  // namespace game
