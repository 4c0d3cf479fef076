#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Tells the server what players have reached, and who is ahead.
class LeaderboardService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(LeaderboardService, (InitializableService), (), (), ())
};

}  // namespace game
