#include "story/scenes/CutsceneMarker.h"

#include <stdexcept>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "story/scenes/CastService.h"

namespace game {

bool CutsceneMarker::IsActive() const {
    auto& counts = GetService<StatisticService>().Statistics();
    const bool hasBegun = StoryStartIdentifier.empty() || counts.Contains(StoryStartIdentifier);
    return hasBegun && !counts.Contains(StoryEndIdentifier);
}

CastMembers CutsceneMarker::Choose(const CastMembers& free) const {
    CastMembers candidates;
    for (auto& member : free) {
        const bool isAllowed = CharacterPositions.Contains(member->Name()) ||
                               Contains(AllowedCharacters, member->Name()) ||
                               (OnlyHumans && member->IsHuman());
        if (isAllowed) candidates.push_back(member);
    }
    if (!CharacterPositions.Empty())
        return candidates.size() == CharacterPositions.Count() ? candidates : CastMembers();
    if (candidates.empty()) return {};
    return {candidates[App::Random().Index(candidates.size())]};
}

void CutsceneMarker::Place(CutsceneObjectData& character) const {
    if (auto* spot = CharacterPositions.Find(character.Name())) {
        auto* state = CharacterAnimations.Find(character.Name());
        return character.StandAt(*spot, state ? *state : AnimatorParameter());
    }
    const std::size_t count = AllowedAnimations.size();
    character.StandAt(At, count > 0 ? AllowedAnimations[App::Random().Index(count)] : AnimatorParameter());
}

void CutsceneMarker::CheckContent() const {
    if (AllowedCharacters.empty() && !OnlyHumans && CharacterPositions.Empty())
        throw std::runtime_error("names nobody who may stand there");
    for (auto& identifier : AllowedCharacters) {
        CheckCast(identifier);
        for (auto& state : AllowedAnimations) CheckCast(identifier, state);
    }
    for (auto& [identifier, spot] : CharacterPositions) CheckCast(identifier);
    for (auto& [identifier, state] : CharacterAnimations) CheckCast(identifier, state);
}

}  // namespace game
