#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// The shop, where all offers can be looked at.
class ShopService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(ShopService, (InitializableService), (), (), ())
};

}  // namespace game
