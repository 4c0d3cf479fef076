#pragma once

#include <string>
#include <vector>

#include "core/GameState.h"
#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "story/scenes/CutsceneObjectData.h"
#include "story/scenes/ICutscene.h"

namespace game {

/// Knows where the cast is: those who play in the park's scenes. They travel with the player, but for those
/// who stand in the prefab of a place: these come and go with it. Where a scene has left somebody they stay,
/// also in the next game; all others who have come to the park are spread over the markers of each place that
/// the player enters (`CutsceneMarkerHelper`). Whoever was away for an hour enters it anew.
class CastService : public Service {
 public:
    /// Who is there, by their names in the story.
    const Map<std::string, Ref<CutsceneObjectData>>& CutsceneObjects() const { return _cutsceneObjects; }
    /// Throws when there is no one of a name.
    CutsceneBindings Find(const std::vector<std::string>& identifiers) const;

    /// Remembers where somebody stands now, if they are there.
    void SaveCutsceneObjectState(const std::string& identifier, PlacementStatus status);
    /// Puts somebody back to where they were then. False where that was in another place, or never.
    bool ResetCutsceneObject(const std::string& identifier) const;
    /// Everybody but those who have their places is somewhere else: on a marker that is free in that scene,
    /// or hidden. Answers who found one.
    std::vector<std::string> PlaceOthers(const std::string& cutscene,
                                         const std::vector<std::string>& placed) const;

    void Register() override;
    void AllRegistered() override;

 private:
    void Join(const SceneObject& cast);
    void ArriveInBiome();
    void EnterBiome();
    void PlayerIsBack(double seconds);
    void EnterState(GameState state);

    Ref<SceneObject> _cast;
    BOOST_DESCRIBE_CLASS(CastService, (Service), (), (), (_cast))

    Map<std::string, Ref<CutsceneObjectData>> _cutsceneObjects;
    Map<std::string, CutsceneObjectSaveData> _save;
};

/// For the content check: throws when nobody of the cast has that name, or their figure lacks the state.
void CheckCast(const std::string& identifier, const AnimatorParameter& state = {});

}  // namespace game
