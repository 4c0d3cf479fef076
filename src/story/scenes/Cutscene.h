#pragma once

#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "engine/motion/AnimatorParameter.h"
#include "engine/scene/Component.h"
#include "story/scenes/CutsceneSpot.h"
#include "story/scenes/ICutscene.h"

namespace engine {
class Timeline;
}

namespace game {

/// A scene that a timeline plays, with somebody of the cast for each of its tracks that moves something and
/// names no object. Prefabs build on "Scene" (content/story/scenes.json).
class Cutscene : public Component, public virtual ICutscene {
 public:
    Routine StartCutscene(CutsceneBindings bindings) override;
    bool CutsceneCameraSetPosition() const override { return _cutsceneCameraSetPosition; }
    SceneObject* CutsceneCameraPosition() const override { return _cutsceneCameraPosition.Get(); }

    /// The names of those tracks.
    std::vector<std::string> Parts() const;

    void CheckContent() const;

 private:
    void PlaceCast();
    void SaveCast();

    Ref<Timeline> _sequencePlayer;
    Ref<SceneObject> _cutsceneCameraPosition;
    bool _cutsceneCameraSetPosition = false;
    // Where they are when it begins, from the scene's own place, which is the middle of the park.
    Map<std::string, CutsceneSpot> _cutsceneObjectPositions;
    Map<std::string, AnimatorParameter> _endStates;   // what their figures show from its end on
    std::vector<std::string> _saveCutsceneObjectIds;  // who stays for good where it has led them
    bool _resetCutsceneObjectsToSaveData = false;     // the others begin where an earlier scene has left them
    /// All others are spread over the markers: only under the black, or they would jump.
    bool _autoPlaceNotUsedCharacters = false;
    /// Whoever it doesn't save is free after that. Otherwise they come back to where an earlier scene has
    /// left them, as after any that spreads nobody.
    bool _saveAutoPlacedCharacters = true;
    BOOST_DESCRIBE_CLASS(Cutscene, (Component), (), (),
                         (_sequencePlayer, _cutsceneCameraPosition, _cutsceneCameraSetPosition,
                          _cutsceneObjectPositions, _endStates, _saveCutsceneObjectIds,
                          _resetCutsceneObjectsToSaveData, _autoPlaceNotUsedCharacters,
                          _saveAutoPlacedCharacters))

    std::vector<std::string> _parts;
    std::vector<std::string> _free;  // to stand elsewhere once it is over
};

}  // namespace game
