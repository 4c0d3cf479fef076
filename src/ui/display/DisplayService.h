#pragma once

#include "core/services/PreloadingService.h"

namespace game {

/// Shows the markers that follow things of the world.
class DisplayService : public PreloadingService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(DisplayService, (PreloadingService), (), (), ())
};

}  // namespace game
