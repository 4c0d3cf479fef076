#include "story/scenes/CutsceneMarkerHelper.h"

#include <stdexcept>

#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "story/scenes/CutsceneObjectData.h"

namespace game {

REGISTER(CutsceneMarkerHelper);

Ref<CutsceneMarkerHelper> CutsceneMarkerHelper::Instance;

std::vector<std::string> CutsceneMarkerHelper::PlaceAllCutsceneObjects(const std::string& cutscene,
                                                                       CastMembers free) const {
    std::vector<const Map<std::string, CutsceneMarker>::Entry*> markers;
    for (auto& entry : _markers) {
        if (entry.second.IsActive() && !Contains(entry.second.ForbiddenCutsceneIdentifier, cutscene))
            markers.push_back(&entry);
    }
    std::vector<std::string> placed;
    while (!markers.empty()) {
        const auto taken = markers.begin() + App::Random().Index(markers.size());
        const auto& [name, marker] = **taken;
        markers.erase(taken);
        const CastMembers chosen = marker.Choose(free);
        if (chosen.empty()) continue;
        for (auto& member : chosen) {
            marker.Place(*member);
            placed.push_back(member->Name());
            std::erase(free, member);
        }
        std::erase_if(markers,
                      [&](auto* other) { return Contains(other->second.IncompatibleMarkers, name); });
    }
    return placed;
}

void CutsceneMarkerHelper::CheckContent() const {
    for (auto& [name, marker] : _markers) {
        try {
            marker.CheckContent();
            for (auto& other : marker.IncompatibleMarkers)
                if (!_markers.Contains(other))
                    throw std::runtime_error("there is no marker \"" + other + "\"");
        } catch (const std::exception& error) {
            throw std::runtime_error("the marker \"" + name + "\": " + error.what());
        }
    }
}

}  // namespace game
