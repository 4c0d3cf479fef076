#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "engine/content/Asset.h"
#include "engine/paint/Picture.h"

namespace game {

/// What the store is told of a product: it can be bought again and again, once, or for a time.
enum class ProductType { Consumable, NonConsumable, Subscription };
BOOST_DESCRIBE_ENUM(ProductType, Consumable, NonConsumable, Subscription)

/// How the shop praises it.
enum class ShopItemType { Normal, BestOffer, BestChoice };
BOOST_DESCRIBE_ENUM(ShopItemType, Normal, BestOffer, BestChoice)

/// Some of what a product gives.
struct PayoutDefinitionTemplate {
    ItemId InventoryItemStackableId;
    OrNone<Sprite> Icon;
    std::int32_t Amount = 0;
    BOOST_DESCRIBE_CLASS(PayoutDefinitionTemplate, (), (InventoryItemStackableId, Icon, Amount), (), ())
};

/// What authors say of something that is sold for real money. Its price is the store's business.
struct ProductTemplate : Asset {
    using Asset::Asset;

    std::string ProductId;  // the same in every store
    Sprite Icon;
    game::ProductType ProductType = ProductType::Consumable;
    /// The `IAPService` gives the payouts itself. Otherwise whoever sells the product does, when
    /// `OnPurchasePendingPayout` is raised.
    bool AutoCreditPayout = false;
    std::vector<PayoutDefinitionTemplate> Payouts;
    game::ShopItemType ShopItemType = ShopItemType::Normal;
    BOOST_DESCRIBE_CLASS(ProductTemplate, (Asset),
                         (ProductId, Icon, ProductType, AutoCreditPayout, Payouts, ShopItemType), (), ())

    /// Throws where players would pay for nothing, since its seller gives them nothing either.
    void CheckPaysOut() const;
    /// Throws where its seller gives players something, but would never hear that they have paid.
    void CheckWaitsForSeller() const;
};

}  // namespace game
