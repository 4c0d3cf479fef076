#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "story/scenes/ICutscene.h"

namespace engine {
class Timeline;
}

namespace game {

/// A scene whose camera shows where the mission goes on, wherever that is. Without a marker in this part of
/// the world the camera looks where its author left it. Nothing else leads it away afterwards.
class CutsceneToMissionMarker : public Component, public virtual ICutscene {
 public:
    Routine StartCutscene(CutsceneBindings bindings) override;
    bool CutsceneCameraSetPosition() const override { return false; }
    SceneObject* CutsceneCameraPosition() const override { return _cutsceneCameraPosition.Get(); }

 private:
    Ref<SceneObject> _cutsceneCameraPosition;
    Ref<Timeline> _playableDirector;
    BOOST_DESCRIBE_CLASS(CutsceneToMissionMarker, (Component), (), (),
                         (_cutsceneCameraPosition, _playableDirector))
};

}  // namespace game
