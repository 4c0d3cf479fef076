#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Gives players things to merge and hand in, and rewards them.
class QuestService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(QuestService, (InitializableService), (), (), ())
};

}  // namespace game
