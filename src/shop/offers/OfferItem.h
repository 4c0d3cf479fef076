#pragma once

#include <string>

#include "core/items/CountedItem.h"
#include "shop/offers/OfferPrice.h"

namespace game {

/// Something that an offer gives. `PopupEventReward` shows a list of them.
using OfferItem = CountedItem;

/// Something that is sold by itself, beside other things.
struct BuyAbleOfferItem : OfferItem {
    std::string UniqueOfferItemId;  // no other thing of its offer bears it; saves do
    std::int32_t MaxBuyAmount = 0;  // how often it can be bought; 0: as often as the player likes
    bool ShowAmount = true;         // its card says how many it gives
    game::OfferPrice OfferPrice;
    BOOST_DESCRIBE_CLASS(BuyAbleOfferItem, (OfferItem),
                         (UniqueOfferItemId, MaxBuyAmount, ShowAmount, OfferPrice), (), ())

    bool HasMaxBuyAmount() const { return MaxBuyAmount > 0; }
};

}  // namespace game
