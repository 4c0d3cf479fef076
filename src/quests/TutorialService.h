#pragma once

#include "core/services/InitializableService.h"
#include "quests/TutorialTemplate.h"

namespace game {

/// Shows new players the way, step by step.
class TutorialService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    static bool TutorialCurrentlyActive() { return false; }
    /// None when there is nothing to show.
    TutorialTemplate* ActiveTutorial() const { return nullptr; }

 private:
    BOOST_DESCRIBE_CLASS(TutorialService, (InitializableService), (), (), ())
};

}  // namespace game
