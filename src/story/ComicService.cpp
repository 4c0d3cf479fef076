#include "story/ComicService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(ComicService);

}  // namespace game
