#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Shows new players the way, step by step.
class TutorialService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    static bool TutorialCurrentlyActive() { return false; }

 private:
    BOOST_DESCRIBE_CLASS(TutorialService, (InitializableService), (), (), ())
};

}  // namespace game
