#include "story/StoryService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(StoryService);

}  // namespace game
