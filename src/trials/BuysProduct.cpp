#include "trials/BuysProduct.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "shop/store/IAPService.h"

namespace game {

REGISTER(BuysProduct);

void BuysProduct::Created() {
    Need<Button>().OnClicked.Add(this, [this] { GetService<IAPService>().PurchaseProduct(_product); });
    StartRoutine(ShowPrice());
}

Routine BuysProduct::ShowPrice() {
    co_await Until{[] { return GetService<IAPService>().IAPInitialized(); }};
    const std::string& id = _product->ProductId;
    Object().Find("label")->Need<Text>().SetText(Loca::Get("Products", id) + "  " +
                                                 GetService<IAPService>().GetProductForId(id)->PriceText);
}

}  // namespace game
