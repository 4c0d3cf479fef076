#pragma once

#include "core/services/PreloadingService.h"

namespace game {

/// Plays music and sounds by name.
class SoundService : public PreloadingService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(SoundService, (PreloadingService), (), (), ())
};

}  // namespace game
