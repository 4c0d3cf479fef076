#include "story/StoryCharacter.h"

#include <algorithm>

#include "engine/describe/Register.h"

namespace game {

REGISTER(StoryCharacter);

bool StoryCharacter::IsThere() const {
    return std::all_of(UnlockConditions.begin(), UnlockConditions.end(),
                       [](auto& condition) { return condition.IsMet(); });
}

}  // namespace game
