#pragma once

#include "core/services/InitializableService.h"
#include "merge/objects/IPlayersTasks.h"
#include "quests/TutorialTemplate.h"

namespace game {

/// Shows new players the way, step by step.
class TutorialService : public InitializableService, public virtual ITutorial {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    bool TutorialCurrentlyActive() const override { return false; }
    /// None when there is nothing to show.
    TutorialTemplate* ActiveTutorial() const { return nullptr; }

 private:
    BOOST_DESCRIBE_CLASS(TutorialService, (InitializableService), (), (), ())
};

}  // namespace game
