#pragma once

#include <optional>
#include <string>
#include <vector>

#include "shop/offers/ItemsOffer.h"

namespace game {

/// Something that may turn up in a flash sale, once that has been counted so often.
struct UnlockAbleBuyAbleOfferItem : BuyAbleOfferItem {
    std::string OfferItemUnlockStatisticName;
    std::int32_t OfferItemUnlockStatisticAmount = 0;
    BOOST_DESCRIBE_CLASS(UnlockAbleBuyAbleOfferItem, (BuyAbleOfferItem),
                         (OfferItemUnlockStatisticName, OfferItemUnlockStatisticAmount), (), ())

    bool IsUnlocked() const;
};

/// A few things of many, chosen by chance, in whose place others come every few hours. Who can't wait may pay
/// for another choice.
struct FlashSaleOfferData : ItemsOfferData {
    std::int32_t FlashSaleDurationInHours = 0, FlashSaleItemAmount = 0;  // of one selection
    std::optional<OfferPrice> RefreshOfferPrice;                         // without it, everybody has to wait
    std::vector<UnlockAbleBuyAbleOfferItem> FlashSaleOfferItems;
    BOOST_DESCRIBE_CLASS(FlashSaleOfferData, (ItemsOfferData),
                         (FlashSaleDurationInHours, FlashSaleItemAmount, RefreshOfferPrice,
                          FlashSaleOfferItems),
                         (), ())
    static constexpr std::string_view Needed[] = {"FlashSaleDurationInHours", "FlashSaleItemAmount"};

    game::OfferType OfferType() const override { return game::OfferType::FlashSale; }
    std::vector<const BuyAbleOfferItem*> Items() const override;
    std::vector<const OfferPrice*> Prices() const override;
    bool RefreshPossible() const { return RefreshOfferPrice.has_value(); }
};

/// The amounts are those of the selection, and name it.
struct FlashSaleOfferSaveData : ItemsOfferSaveData {
    DateTime FlashSaleOfferEndTime;  // of the selection
    BOOST_DESCRIBE_CLASS(FlashSaleOfferSaveData, (ItemsOfferSaveData), (FlashSaleOfferEndTime), (), ())
};

class FlashSaleOffer : public Offer<FlashSaleOfferData, FlashSaleOfferSaveData, ItemsOffer> {
 public:
    /// There are other things now, paid for or because it was time.
    Signal<> OnOfferRefreshSuccess;
    Signal<> OnOfferRefreshFailed;

    FlashSaleOffer(Shared<const FlashSaleOfferData> data, const Shared<BaseOfferSaveData>& saved);

    /// The selection, in the order of the template.
    std::vector<const BuyAbleOfferItem*> Items() const override;
    /// Has the player pay for another one. One of the two signals answers.
    void BuyFlashSaleOfferRefresh();
    void CreditPurchase(const std::string& productId) override;

    bool CanActivateAgain() const override { return true; }
    void Tick() override;

 private:
    void Refill() override { Refresh(); }
    void Refresh();
    void RefreshBought();
    void Give(const BuyAbleOfferItem& item) override;
    DateTime EndOfSelection() const override { return Saved().FlashSaleOfferEndTime; }
};

}  // namespace game
