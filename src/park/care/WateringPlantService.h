#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Plants that wither when nobody waters them.
class WateringPlantService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// One has been watered there: that brings visitors sooner.
    Signal<Vector3> OnPlantWatered;

 private:
    BOOST_DESCRIBE_CLASS(WateringPlantService, (InitializableService), (), (), ())
};

}  // namespace game
