#include "park/BeautifyObjectVisual.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BeautifyObjectVisual);

}  // namespace game
