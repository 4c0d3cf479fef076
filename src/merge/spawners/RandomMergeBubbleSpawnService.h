#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Lets bubbles with a gift rise on the board now and then.
class RandomMergeBubbleSpawnService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    BOOST_DESCRIBE_CLASS(RandomMergeBubbleSpawnService, (InitializableService), (), (), ())
};

}  // namespace game
