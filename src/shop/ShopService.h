#pragma once

#include "core/services/InitializableService.h"
#include "core/unlock/UnlockAble.h"

namespace game {

/// The shop, where all offers can be looked at.
class ShopService : public InitializableService, public UnlockAble {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(ShopService, (InitializableService, UnlockAble), (), (), ())
};

}  // namespace game
