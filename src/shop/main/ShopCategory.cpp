#include "shop/main/ShopCategory.h"

#include <stdexcept>

#include "core/localization/StringTable.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(ShopCategory);

void ShopCategory::CheckContent() const {
    CheckText("Shop", Title());
    for (auto& product : PurchasableProducts) {
        if (product->Payouts.empty())
            throw std::runtime_error("who buys \"" + product->ProductId + "\" gets nothing");
        if (!product->AutoCreditPayout)
            throw std::runtime_error("nobody gives players what they buy with \"" + product->ProductId +
                                     "\": it needs AutoCreditPayout");
    }
}

}  // namespace game
