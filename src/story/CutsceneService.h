#pragma once

#include <string>

#include "core/services/PreloadingService.h"
#include "engine/base/Map.h"
#include "story/CutsceneData.h"
#include "story/ICutscene.h"
#include "ui/ScreenClaim.h"

namespace game {

/// Plays the scenes in which the story goes on.
class CutsceneService : public PreloadingService {
 public:
    Signal<ICutscene&> OnCutsceneStarted;
    Signal<> OnCutsceneEnded;
    /// The cutscene starts two seconds later. It has the screen already.
    Signal<const CutsceneData&> OnWaitForCutscene;

    /// From the moment it is accepted, on the screen that it then has for itself.
    bool CutscenePlaying() const { return bool(_screen); }
    void SetCutscenePlaying(bool is);

    /// Those who stand about in the park between the scenes, by their names in the story.
    const Map<std::string, Ref<SceneObject>>& CutsceneObjects() const { return _cutsceneObjects; }

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    Map<std::string, Ref<SceneObject>> _cutsceneObjects;
    BOOST_DESCRIBE_CLASS(CutsceneService, (PreloadingService), (), (), (_cutsceneObjects))

    ScreenClaim _screen;
};

}  // namespace game
