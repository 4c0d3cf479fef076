#pragma once

#include "core/services/PreloadingService.h"

namespace game {

/// Shows what flies, sparkles and fades away again.
class EffectService : public PreloadingService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(EffectService, (PreloadingService), (), (), ())
};

}  // namespace game
