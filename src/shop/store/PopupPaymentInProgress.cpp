#include "shop/store/PopupPaymentInProgress.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "shop/store/IAPService.h"

namespace game {

REGISTER(PopupPaymentInProgress);

void PopupPaymentInProgress::Fill() {
    auto& purchases = GetService<IAPService>();
    purchases.OnPurchaseSuccess.Add(this, &PopupPaymentInProgress::Close);
    purchases.OnPurchaseDeferred.Add(this, &PopupPaymentInProgress::Close);
    purchases.OnPurchaseFail.Add(this, &PopupPaymentInProgress::Close);
}

}  // namespace game
