#pragma once

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"

namespace game {

/// Purchases with real money.
class IAPService : public InitializableService, public virtual IInitializationProgressService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// The store can be reached.
    Signal<> OnIAPIInitialized;

    bool IAPInitialized() const { return false; }

 private:
    BOOST_DESCRIBE_CLASS(IAPService, (InitializableService), (), (), ())
};

}  // namespace game
