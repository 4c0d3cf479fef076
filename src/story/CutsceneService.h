#pragma once

#include "core/services/PreloadingService.h"
#include "story/CutsceneData.h"
#include "story/ICutscene.h"

namespace game {

/// Plays the scenes in which the story goes on.
class CutsceneService : public PreloadingService {
 public:
    Signal<ICutscene&> OnCutsceneStarted;
    Signal<> OnCutsceneEnded;
    /// The cutscene starts two seconds later.
    Signal<const CutsceneData&> OnWaitForCutscene;

    bool CutscenePlaying() const { return _cutscenePlaying; }
    void SetCutscenePlaying(bool is) { _cutscenePlaying = is; }

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(CutsceneService, (PreloadingService), (), (), ())

    bool _cutscenePlaying = false;
};

}  // namespace game
