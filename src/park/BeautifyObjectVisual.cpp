#include "park/BeautifyObjectVisual.h"

#include "engine/describe/Register.h"
#include "engine/draw/SpriteSpelling.h"

namespace game {

REGISTER(BeautifyObjectVisual);

}  // namespace game
