#include "story/StoryCharacter.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(StoryCharacter);

}  // namespace game
