#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Refills energy, and knows what players can pay for.
class TarrowinMergeShopService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(TarrowinMergeShopService, (InitializableService), (), (), ())
};

}  // namespace game
