#include "story/scenes/CutsceneMarker.h"

#include <stdexcept>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "story/scenes/CastService.h"
#include "story/scenes/CutsceneData.h"

namespace game {

bool CutsceneMarker::IsActive() const {
    auto& counts = GetService<StatisticService>().Statistics();
    const bool hasBegun = StoryStartIdentifier.empty() || counts.Contains(StoryStartIdentifier);
    return hasBegun && !counts.Contains(StoryEndIdentifier);
}

CastMembers CutsceneMarker::Choose(const CastMembers& free) const {
    CastMembers candidates;
    for (auto& member : free)
        if (Allows(*member)) candidates.push_back(member);
    if (!CharacterPositions.Empty())
        return candidates.size() == CharacterPositions.Count() ? candidates : CastMembers();
    const bool isAnybodys = AllowedCharacters.empty() && !OnlyHumans;
    if (candidates.size() < (isAnybodys ? 2 : 1)) return {};
    return {candidates[App::Random().Index(candidates.size())]};
}

bool CutsceneMarker::Allows(const CutsceneObjectData& member) const {
    if (!CharacterPositions.Empty()) return CharacterPositions.Contains(member.Name());
    return (AllowedCharacters.empty() || Contains(AllowedCharacters, member.Name())) &&
           (!OnlyHumans || member.IsHuman());
}

void CutsceneMarker::Place(CutsceneObjectData& character) const {
    if (auto* spot = CharacterPositions.Find(character.Name())) {
        auto* state = CharacterAnimations.Find(character.Name());
        return character.StandAt(*spot, state ? *state : AnimatorParameter());
    }
    const std::size_t count = AllowedAnimations.size();
    character.StandAt(At, count > 0 ? AllowedAnimations[App::Random().Index(count)] : AnimatorParameter());
}

void CutsceneMarker::CheckNames() const {
    for (auto& identifier : AllowedCharacters) {
        CheckCast(identifier);
        for (auto& state : AllowedAnimations) CheckCast(identifier, state);
    }
    for (auto& [identifier, spot] : CharacterPositions) CheckCast(identifier);
    for (auto& [identifier, state] : CharacterAnimations) CheckCast(identifier, state);
    for (auto& scene : ForbiddenCutsceneIdentifier)
        if (!App::Content().TryGet<CutsceneData>(scene))
            throw std::runtime_error("there is no scene \"" + scene + "\"");
}

}  // namespace game
