#pragma once

#include "core/services/PreloadingService.h"

namespace game {

/// Purchases with real money.
class IAPService : public PreloadingService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// The store can be reached.
    Signal<> OnIAPIInitialized;
    /// The player has what was bought.
    Signal<> OnPurchaseSuccess;
    Signal<> OnPurchaseFail;
    /// Somebody still has to allow the payment.
    Signal<> OnPurchaseDeferred;

    bool IAPInitialized() const { return false; }

 private:
    BOOST_DESCRIBE_CLASS(IAPService, (PreloadingService), (), (), ())
};

}  // namespace game
