#pragma once

#include <vector>

#include "core/items/Price.h"
#include "engine/base/Shared.h"
#include "shop/store/ProductTemplate.h"

namespace game {

/// So many of an item, sold for something else that the player has.
struct ShopItem {
    ItemId Identifier;
    std::int32_t Amount = 1;
    OrNone<engine::Sprite> Sprite;  // where it differs from the item's own
    Price BuyPrice;
    game::ShopItemType ShopItemType = game::ShopItemType::Normal;
    BOOST_DESCRIBE_CLASS(ShopItem, (), (Identifier, Amount, Sprite, BuyPrice, ShopItemType), (), ())
    static constexpr std::string_view Needed[] = {"Identifier", "Amount"};

    void CheckContent() const;
};

enum class ShopCategoryType { InGameCurrency, RealMoney };
BOOST_DESCRIBE_ENUM(ShopCategoryType, InGameCurrency, RealMoney)

/// A shelf of the main shop: items for what the player has, or products for real money.
struct ShopCategory : Asset {
    using Asset::Asset;

    ShopCategoryType Type = ShopCategoryType::InGameCurrency;
    bool ShowInShop = true;
    Sprite Icon;
    std::vector<ShopItem> ShopItems;
    /// They credit themselves: nobody else gives what is bought here.
    std::vector<Shared<const ProductTemplate>> PurchasableProducts;
    BOOST_DESCRIBE_CLASS(ShopCategory, (Asset), (Type, ShowInShop, Icon, ShopItems, PurchasableProducts), (),
                         ())

    /// The key of its title in the table "Shop".
    std::string Title() const { return "shop_category_" + Name(); }
    void CheckContent() const;
};

}  // namespace game
