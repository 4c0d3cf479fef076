#include "park/BeautifyObject.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BeautifyObject);

}  // namespace game
