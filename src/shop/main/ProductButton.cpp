#include "shop/main/ProductButton.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "shop/store/IAPService.h"

namespace game {

REGISTER(ProductButton);

void ProductButton::Created() {
    GetService<IAPService>().OnIAPIInitialized.Add(this, &ProductButton::Refresh);
    Need<Button>().OnClicked.Add(this, [this] { GetService<IAPService>().PurchaseProduct(_product); });
    Refresh();
}

void ProductButton::Sell(Shared<const ProductTemplate> product) {
    _product = std::move(product);
    Refresh();
}

void ProductButton::Refresh() {
    if (!_product) return;
    auto& store = GetService<IAPService>();
    auto* known = store.GetProductForId(_product->ProductId);
    _label->SetText(known ? known->PriceText : Loca::Get(LocaTable::Shop, "payment_unavailable"));
    Need<Button>().SetInteractable(store.IAPInitialized());
}

}  // namespace game
