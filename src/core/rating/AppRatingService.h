#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Asks players who enjoy the game to rate it in the store.
class AppRatingService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(AppRatingService, (InitializableService), (), (), ())
};

}  // namespace game
