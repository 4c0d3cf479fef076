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
    const Map<std::string, CutsceneMarker>& Markers() const { return _markers; }

    void Created() override { Instance = this; }
    void CheckContent() const;

 private:
    using Entries = std::vector<const Map<std::string, CutsceneMarker>::Entry*>;
    void TakeOne(Entries& markers, CastMembers& free, std::vector<std::string>& placed);

    Map<std::string, CutsceneMarker> _markers;
    BOOST_DESCRIBE_CLASS(CutsceneMarkerHelper, (Component), (), (), (_markers))
};

}  // namespace game
