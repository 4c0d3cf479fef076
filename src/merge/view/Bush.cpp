#include "merge/view/Bush.h"

#include "core/util/BrisvaneExtensions.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/SpriteSpelling.h"

namespace game {

REGISTER(Bush);

void Bush::Created() { Need<SpriteRenderer>().SetSprite(GetRandom(_sprites)); }

}  // namespace game
