#include "shop/offers/OfferPrice.h"

#include <algorithm>
#include <stdexcept>

#include "core/services/GetService.h"
#include "shop/store/IAPService.h"
#include "ui/adverts/AdMediationService.h"
#include "ui/shop/TarrowinMergeShopService.h"

namespace game {

bool OfferPrice::CanAfford() const {
    switch (OfferPriceType) {
        case game::OfferPriceType::InventoryItem:
            return GetService<TarrowinMergeShopService>().CanPay(ItemPrice());
        case game::OfferPriceType::RealMoney: {
            auto& store = GetService<IAPService>();
            return store.IsInitialized() && store.IAPInitialized() &&
                   store.GetProductTemplate(ProductTemplate->ProductId);
        }
        case game::OfferPriceType::VideoAd:
            return GetService<AdMediationService>().CheckRewardedAdReady(Placement) ==
                   AdPlacementStatus::Ready;
        case game::OfferPriceType::Free:
            return true;
    }
    return false;
}

bool OfferPrice::IsFor(const std::string& productId) const {
    return OfferPriceType == game::OfferPriceType::RealMoney && ProductTemplate->ProductId == productId;
}

bool OfferPrice::PaysOutByItself() const {
    return OfferPriceType == game::OfferPriceType::RealMoney && ProductTemplate->AutoCreditPayout;
}

void OfferPrice::CheckContent() const {
    using Type = game::OfferPriceType;
    if ((OfferPriceType == Type::InventoryItem) != (OfferPriceAmount > 0))
        throw std::runtime_error(
            "a price in items needs an amount, and no other has one; gifts are \"Free\"");
    if ((OfferPriceType == Type::RealMoney) != bool(ProductTemplate))
        throw std::runtime_error("a price in real money needs a product, and no other has one");
    if ((OfferPriceType == Type::VideoAd) == Placement.empty())
        throw std::runtime_error("a price in adverts needs a placement, and no other has one");
}

void OfferPrice::CheckFor(const std::vector<CountedItem>& items, std::int32_t maxBuyAmount) const {
    CheckContent();  // nobody has looked at a price that was left out
    if (items.empty()) throw std::runtime_error("who buys it gets nothing");
    if (OfferPriceType == game::OfferPriceType::Free && maxBuyAmount == 0)
        throw std::runtime_error(
            "players would take it for nothing, again and again: it needs a \"MaxBuyAmount\"");
    if (!PaysOutByItself()) return;
    auto isSame = [](const CountedItem& item, const PayoutDefinitionTemplate& payout) {
        return item.ItemIdentifier == payout.InventoryItemStackableId && item.ItemAmount == payout.Amount;
    };
    if (!std::ranges::equal(items, ProductTemplate->Payouts, isSame))
        throw std::runtime_error("\"" + ProductTemplate->ProductId +
                                 "\" gives other things than the offer shows");
}

}  // namespace game
