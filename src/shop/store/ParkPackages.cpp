#include "shop/store/ParkPackages.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "park/data/BeautifyObjectData.h"
#include "park/premium/PremiumObjects.h"

namespace game {

REGISTER(ParkPackages);

void ParkPackages::AllRegistered() {
    auto& purchases = GetService<IAPService>();
    purchases.OnPurchasePendingPayout.Add(this, &ParkPackages::Credit);
    auto ended = [this](const IAPService::Product& product) { OnPurchaseEnded.Raise(product->ProductId); };
    purchases.OnPurchaseFail.Add(
        this, [ended](const IAPService::Product& product, const StoreProduct*, PurchaseFailureReason,
                      const std::string&) { ended(product); });
    purchases.OnPurchaseDeferred.Add(
        this, [ended](const IAPService::Product& product, const StoreProduct&) { ended(product); });
}

std::string ParkPackages::PriceOf(const std::string& productId) const {
    const StoreProduct* product = GetService<IAPService>().GetProductForId(productId);
    return product ? product->PriceText : "";
}

void ParkPackages::Buy(const std::string& productId) { GetService<IAPService>().PurchaseProduct(productId); }

bool ParkPackages::IsWaiting(const std::string& productId) const {
    return GetService<IAPService>().IsWaiting(productId);
}

/// The object may stand in another place, or nobody may look at it any more.
void ParkPackages::Credit(const IAPService::Product& product, const StoreProduct&,
                          const Callback<>& credited) {
    for (auto& object : App::Content().All<BeautifyObjectData>()) {
        if (!object->BeautifyObjectPreviewData) continue;
        for (auto& price : object->BeautifyObjectPreviewData->BeautifyObjectPreviewPriceData) {
            if (price.ProductId != product->ProductId) continue;
            GetService<PremiumObjects>().GivePackage(*object, price.PriceType);
            return credited();
        }
    }
}

}  // namespace game
