#pragma once

#include <string>

#include "core/services/PreloadingService.h"
#include "shop/store/ProductTemplate.h"
#include "shop/store/StoreProduct.h"

namespace game {

/// Purchases with real money. Who sells something asks for `PurchaseProduct`, and hears of what becomes of
/// it, and of all other purchases, by the signals here: compare `ProductId`.
///
/// Nothing is settled with the store before the player has it. A product pays out by itself, or the service
/// of the feature that sells it listens to `OnPurchasePendingPayout` as long as the game runs: a purchase may
/// arrive days later, when somebody has allowed it.
class IAPService : public PreloadingService {
 public:
    using Product = Shared<const ProductTemplate>;

    /// The store can be reached. Until then purchases do nothing at all, and there are no prices.
    Signal<> OnIAPIInitialized;
    Signal<> OnIAPIInitializeFailed;
    /// It is paid; what was bought follows.
    Signal<const Product&, const StoreProduct&> OnPurchaseInProgress;
    /// Whose product this is gives the player what was bought, and then calls the last argument.
    Signal<const Product&, const StoreProduct&, const Callback<>&> OnPurchasePendingPayout;
    /// The player has what was bought.
    Signal<const Product&, const StoreProduct&> OnPurchaseSuccess;
    /// The product is none when the store doesn't know it.
    Signal<const Product&, const StoreProduct*, PurchaseFailureReason, const std::string&> OnPurchaseFail;
    /// Somebody still has to allow the payment.
    Signal<const Product&, const StoreProduct&> OnPurchaseDeferred;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    bool IAPInitialized() const { return _iapInitialized; }

    void PurchaseProduct(const std::string& productId);
    void PurchaseProduct(const Product& product);

    /// What the store knows of it, or none. Its price text is what players see.
    const StoreProduct* GetProductForId(const std::string& productId) const;
    /// None while there is no store.
    Product GetProductTemplate(const std::string& productId) const;

 private:
    bool _iapInitialized = false;

    BOOST_DESCRIBE_CLASS(IAPService, (PreloadingService), (), (), ())
};

}  // namespace game
