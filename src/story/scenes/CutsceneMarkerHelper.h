#pragma once

#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "engine/scene/Component.h"
#include "story/scenes/CutsceneMarker.h"

namespace game {

/// The markers of a place: where the cast stands about there. It comes and goes with the place, and in one
/// without it nobody does.
class CutsceneMarkerHelper : public Component {
 public:
    static Ref<CutsceneMarkerHelper> Instance;

    /// Spreads them by chance over the markers that are free in that scene. Answers who found one. Outside of
    /// scenes, one of the markers with `Things` comes first: whoever comes back finds a small moment there.
    std::vector<std::string> PlaceAllCutsceneObjects(const std::string& cutscene, CastMembers free);
    /// The moment takes place as near as it can to where the player looks. Whoever sees the place would see
    /// it jump, so this is for their arrival.
    void BringMoment(Vector3 lookedAt);
    /// A scene has led some of the cast away: a moment that lacks one of its people is over.
    void EndMomentOf(const std::vector<std::string>& led);
    const Map<std::string, CutsceneMarker>& Markers() const { return _markers; }

    void Created() override { Instance = this; }
    void CheckContent() const;

 private:
    using Entries = std::vector<const Map<std::string, CutsceneMarker>::Entry*>;
    void TakeOne(Entries& markers, Entries& others, CastMembers& free, std::vector<std::string>& placed);
    bool IsTaken(Vector2 stage) const;

    Map<std::string, CutsceneMarker> _markers;
    /// Free ground for moments, in cells. Markers and their things are laid out for the first one.
    std::vector<Vector2> _stages;
    BOOST_DESCRIBE_CLASS(CutsceneMarkerHelper, (Component), (), (), (_markers, _stages))

    Ref<SceneObject> _moment;  // its things
    CastMembers _actors;
};

}  // namespace game
