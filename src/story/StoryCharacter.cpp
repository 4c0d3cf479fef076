#include "story/StoryCharacter.h"

#include "engine/describe/Register.h"
#include "engine/draw/SpriteSpelling.h"

namespace game {

REGISTER(StoryCharacter);

}  // namespace game
