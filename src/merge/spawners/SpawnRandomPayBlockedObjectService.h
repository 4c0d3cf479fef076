#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Lays things on the board now and then that are freed with an advert or diamonds.
class SpawnRandomPayBlockedObjectService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(SpawnRandomPayBlockedObjectService, (InitializableService), (), (), ())
};

}  // namespace game
