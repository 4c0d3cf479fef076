#pragma once

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"
#include "story/CutsceneData.h"
#include "story/ICutscene.h"

namespace game {

/// Plays the scenes in which the story goes on.
class CutsceneService : public InitializableService, public virtual IInitializationProgressService {
 public:
    Signal<ICutscene&> OnCutsceneStarted;
    Signal<> OnCutsceneEnded;
    /// The cutscene starts two seconds later.
    Signal<const CutsceneData&> OnWaitForCutscene;

    bool CutscenePlaying() const { return false; }

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(CutsceneService, (InitializableService), (), (), ())
};

}  // namespace game
