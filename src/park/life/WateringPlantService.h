#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Plants that wither when nobody waters them.
class WateringPlantService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(WateringPlantService, (InitializableService), (), (), ())
};

}  // namespace game
