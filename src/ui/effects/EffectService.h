#pragma once

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"

namespace game {

/// Shows what flies, sparkles and fades away again.
class EffectService : public InitializableService, public virtual IInitializationProgressService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(EffectService, (InitializableService), (), (), ())
};

}  // namespace game
