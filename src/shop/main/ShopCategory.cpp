#include "shop/main/ShopCategory.h"

#include <stdexcept>

#include "core/localization/StringTable.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(ShopCategory);

void ShopItem::CheckContent() const {
    if (BuyPrice.ItemAmount <= 0)
        throw std::runtime_error(
            "players would take it for nothing, again and again: it needs a \"BuyPrice\"");
    if (BuyPrice.ItemIdentifier.empty())
        throw std::runtime_error("nobody could pay for it: its \"BuyPrice\" needs an \"ItemIdentifier\"");
}

void ShopCategory::CheckContent() const {
    CheckText("Shop", Title());
    if (ShowInShop && (Type == ShopCategoryType::RealMoney ? PurchasableProducts.empty() : ShopItems.empty()))
        throw std::runtime_error("its shelf is empty: it shows only what belongs to its \"Type\"");
    for (auto& product : PurchasableProducts) product->CheckPaysOut();
}

}  // namespace game
