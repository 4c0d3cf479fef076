#pragma once

#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "core/items/Price.h"
#include "engine/base/Shared.h"
#include "shop/store/ProductTemplate.h"
#include "ui/adverts/AdPlacement.h"

namespace game {

enum class OfferPriceType : std::int32_t {
    InventoryItem = 0,  // so many of what the player has
    RealMoney = 1,      // a product of the store
    VideoAd = 2,        // the player watches an advert
    Free = 3,
};
BOOST_DESCRIBE_ENUM(OfferPriceType, InventoryItem, RealMoney, VideoAd, Free)

/// What something in an offer costs, in one of four ways. `OfferService::BuyPrice` has the player pay it.
///
///     "OfferPrice": { "OfferPriceAmount": 40 }                                         40 diamonds
///     "OfferPrice": { "OfferPriceType": "RealMoney", "ProductTemplate": "bundle_1" }
///     "OfferPrice": { "OfferPriceType": "VideoAd", "Placement": "StarterPack" }
///     "OfferPrice": { "OfferPriceType": "Free" }
struct OfferPrice {
    game::OfferPriceType OfferPriceType = game::OfferPriceType::InventoryItem;
    ItemId OfferPriceInventoryItemIdentifier = "Diamond";
    std::int32_t OfferPriceAmount = 0;
    OrNone<Sprite> OfferPriceSprite;  // where it differs from the item's own
    OrNone<Shared<const game::ProductTemplate>> ProductTemplate;
    AdPlacement Placement;
    std::int32_t OfferDiscountValue = 0;  // praises it: worth so many times its price
    BOOST_DESCRIBE_CLASS(OfferPrice, (),
                         (OfferPriceType, OfferPriceInventoryItemIdentifier, OfferPriceAmount,
                          OfferPriceSprite, ProductTemplate, Placement, OfferDiscountValue),
                         (), ())

    /// It can be paid now. Never in real money before the store can be reached, nor with a video before one
    /// is loaded.
    bool CanAfford() const;
    /// What an `InventoryItem` price takes, as `PriceDisplay` shows it.
    Price ItemPrice() const {
        return {.ItemIdentifier = OfferPriceInventoryItemIdentifier,
                .ItemAmount = OfferPriceAmount,
                .ItemIcon = OfferPriceSprite};
    }
    /// It is paid by buying that product.
    bool IsFor(const std::string& productId) const;
    /// Its product gives the player by itself what was bought.
    bool PaysOutByItself() const;

    /// Whether it can be asked for these things, so often at most; 0: as often as the player likes.
    void CheckFor(const std::vector<CountedItem>& items, std::int32_t maxBuyAmount) const;
    void CheckContent() const;
};

}  // namespace game
