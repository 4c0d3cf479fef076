#include "story/scenes/Cutscene.h"

#include "core/services/GetService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/motion/Timeline.h"
#include "story/scenes/CastService.h"
#include "story/scenes/CutsceneMarkerHelper.h"
#include "story/scenes/CutsceneService.h"

namespace game {

REGISTER(Cutscene);

std::vector<std::string> Cutscene::Parts() const {
    std::vector<std::string> parts;
    for (auto& track : _sequencePlayer->Tracks())
        if (track.LacksObject()) parts.push_back(track.Name);
    return parts;
}

Routine Cutscene::StartCutscene(CutsceneBindings bindings) {
    if (_parts.empty()) _parts = Parts();  // those who have played in it before make room
    for (std::size_t i = 0; i < _parts.size(); ++i) _sequencePlayer->Bind(_parts[i], *bindings.at(i));
    PlaceCast();
    _sequencePlayer->Play();
    co_await Until{[this] { return !_sequencePlayer->Playing(); }};
    SaveCast();
}

void Cutscene::PlaceCast() {
    auto& cast = GetService<CastService>();
    std::vector<std::string> placed;
    for (auto& [identifier, spot] : _cutsceneObjectPositions) {
        auto* member = cast.CutsceneObjects().Find(identifier);
        if (!member) continue;  // they belong to another place
        placed.push_back(identifier);
        const bool isReset = _resetCutsceneObjectsToSaveData && !Contains(_saveCutsceneObjectIds, identifier);
        if (isReset && cast.ResetCutsceneObject(identifier)) continue;
        (*member)->StandAt(spot);
        (*member)->Object().SetPosition(Object().ToWorld(spot.Position()));
    }
    if (auto& markers = CutsceneMarkerHelper::Instance) markers->EndMomentOf(placed);
    if (!_autoPlaceNotUsedCharacters) return;
    _free = cast.PlaceOthers(Name(), placed);
    _free.insert(_free.end(), placed.begin(), placed.end());
}

void Cutscene::SaveCast() {
    auto& cast = GetService<CastService>();
    for (auto& [identifier, spot] : _cutsceneObjectPositions)
        if (auto* member = cast.CutsceneObjects().Find(identifier)) (*member)->SetParameter({});
    for (auto& [identifier, state] : _endStates)
        if (auto* member = cast.CutsceneObjects().Find(identifier)) (*member)->SetParameter(state);
    if (_saveAutoPlacedCharacters)
        for (auto& identifier : _free) cast.SaveCutsceneObjectState(identifier, PlacementStatus::AutoPlaced);
    for (auto& identifier : _saveCutsceneObjectIds)
        cast.SaveCutsceneObjectState(identifier, PlacementStatus::SavePlaced);
}

void Cutscene::CheckContent() const {
    for (auto& [identifier, spot] : _cutsceneObjectPositions) CheckCast(identifier);
    for (auto& [identifier, state] : _endStates) CheckCast(identifier, state);
    for (auto& identifier : _saveCutsceneObjectIds)
        if (!_cutsceneObjectPositions.Contains(identifier))
            throw std::runtime_error(identifier + " has no place in it that could be saved");
}

}  // namespace game
