#include "story/StoryCharacter.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(StoryCharacter);

std::string StoryCharacter::ShownName() const { return Loca::Get("Names", CharacterName); }

bool StoryCharacter::IsThere() const {
    return std::all_of(UnlockConditions.begin(), UnlockConditions.end(),
                       [](auto& condition) { return condition.IsMet(); });
}

}  // namespace game
