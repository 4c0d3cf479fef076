#pragma once

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"

namespace game {

/// Plays music and sounds by name.
class SoundService : public InitializableService, public virtual IInitializationProgressService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(SoundService, (InitializableService), (), (), ())
};

}  // namespace game
