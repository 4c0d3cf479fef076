#pragma once

#include <string>
#include <vector>

#include "core/services/IService.h"
#include "engine/base/Shared.h"
#include "shop/store/ProductTemplate.h"
#include "shop/store/StoreProduct.h"

namespace game {

/// What has become of a payment.
enum class PaymentState { Unknown, Purchased, Cancelled, Refunded, Deferred };

/// The store of the platform: it knows the prices, takes the money, and hands over what is paid until the
/// game confirms it. Only the `IAPService` talks to it, so one class replaces it by another store.
class IStore : public virtual IService {
 public:
    /// One of these answers `Start`, sooner or later, or none ever does.
    Signal<> OnStarted;
    Signal<PurchaseFailureReason> OnStartFailed;

    /// What `Buy` comes to, and `Deliver`: a payment has gone through, or somebody still has to allow it, or
    /// it has failed, for a reason that is `Unknown` where it may have gone through all the same. A paid
    /// purchase bears its receipt, and is told again until it is confirmed.
    Signal<const StoreProduct&> OnPurchased;
    Signal<const StoreProduct&> OnDeferred;
    Signal<const StoreProduct&, PurchaseFailureReason, const std::string& /*message*/> OnPurchaseFailed;
    /// The store won't hand it over any more.
    Signal<const StoreProduct&> OnConfirmed;

    virtual void Start(const std::vector<Shared<const ProductTemplate>>& products) = 0;
    /// With the receipt of its latest purchase; none for what the store does not know.
    virtual const StoreProduct* Find(const std::string& productId) const = 0;
    /// What has become of that purchase.
    virtual PaymentState StateOf(const std::string& productId) const = 0;

    /// Tells of all that is not confirmed, as soon as it can be reached.
    virtual void Deliver() = 0;
    /// What is paid but not confirmed is handed over in place of a new payment.
    virtual void Buy(const std::string& productId) = 0;
    virtual void Confirm(const StoreProduct& purchase) = 0;
};

}  // namespace game
