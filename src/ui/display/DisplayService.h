#pragma once

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"

namespace game {

/// Shows the markers that follow things of the world.
class DisplayService : public InitializableService, public virtual IInitializationProgressService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(DisplayService, (InitializableService), (), (), ())
};

}  // namespace game
