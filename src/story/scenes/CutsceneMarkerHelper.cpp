#include "story/scenes/CutsceneMarkerHelper.h"

#include <algorithm>
#include <stdexcept>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "story/scenes/CastService.h"
#include "story/scenes/CutsceneObjectData.h"

namespace game {

REGISTER(CutsceneMarkerHelper);

Ref<CutsceneMarkerHelper> CutsceneMarkerHelper::Instance;

std::vector<std::string> CutsceneMarkerHelper::PlaceAllCutsceneObjects(const std::string& cutscene,
                                                                       CastMembers free) {
    Object().DestroyChildren();
    Entries moments, others;
    for (auto& entry : _markers) {
        const auto& marker = entry.second;
        if (!marker.IsActive() || Contains(marker.ForbiddenCutsceneIdentifier, cutscene)) continue;
        (marker.Things ? moments : others).push_back(&entry);
    }
    std::vector<std::string> placed;
    while (cutscene.empty() && placed.empty() && !moments.empty()) TakeOne(moments, others, free, placed);
    while (!free.empty() && !others.empty()) TakeOne(others, others, free, placed);
    return placed;
}

/// Those that have to stay free now are no longer among the others.
void CutsceneMarkerHelper::TakeOne(Entries& markers, Entries& others, CastMembers& free,
                                   std::vector<std::string>& placed) {
    const auto taken = markers.begin() + App::Random().Index(markers.size());
    const auto& [name, marker] = **taken;
    markers.erase(taken);
    const CastMembers chosen = marker.Choose(free);
    if (chosen.empty()) return;
    for (auto& member : chosen) {
        marker.Place(*member);
        placed.push_back(member->Name());
        std::erase(free, member);
    }
    if (marker.Things) {
        _moment = Instantiate(marker.Things, Object());
        _actors = chosen;
    }
    std::erase_if(others, [&](auto* other) { return Contains(other->second.IncompatibleMarkers, name); });
}

void CutsceneMarkerHelper::BringMoment(Vector3 lookedAt) {
    if (!_moment || _stages.empty()) return;
    const Vector3 seen = Object().ToLocal(lookedAt);
    const auto rank = [&](Vector2 stage) {
        return std::pair(IsTaken(stage), (Vector3(stage.x, 0, stage.y) - seen).Length());
    };
    const Vector2 nearest = *std::ranges::min_element(_stages, {}, rank);
    const Vector3 place{nearest.x - _stages[0].x, 0, nearest.y - _stages[0].y};
    const Vector3 way = place - _moment->LocalPosition();
    _moment->SetLocalPosition(place);
    for (auto& actor : _actors) actor->Object().SetLocalPosition(actor->Object().LocalPosition() + way);
}

/// A scene may have left somebody there, who would stand in the midst of it.
bool CutsceneMarkerHelper::IsTaken(Vector2 stage) const {
    constexpr float Room = 2;
    return std::ranges::any_of(GetService<CastService>().CutsceneObjects(), [&](auto& entry) {
        const Ref<CutsceneObjectData>& member = entry.second;
        const Vector3 way = member->Object().LocalPosition() - Vector3(stage.x, 0, stage.y);
        return member->Object().Active() && !Contains(_actors, member) && way.Length() < Room;
    });
}

void CutsceneMarkerHelper::EndMomentOf(const std::vector<std::string>& led) {
    const bool isLacking =
        std::ranges::any_of(_actors, [&](auto& actor) { return Contains(led, actor->Name()); });
    if (_moment && isLacking) std::exchange(_moment, nullptr)->Destroy();
}

void CutsceneMarkerHelper::CheckContent() const {
    for (auto& [name, marker] : _markers) {
        try {
            marker.CheckNames();
            for (auto& other : marker.IncompatibleMarkers)
                if (!_markers.Contains(other))
                    throw std::runtime_error("there is no marker \"" + other + "\"");
        } catch (const std::exception& error) {
            throw std::runtime_error("the marker \"" + name + "\": " + error.what());
        }
    }
}

}  // namespace game
