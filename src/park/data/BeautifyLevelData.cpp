#include "park/data/BeautifyLevelData.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BeautifyLevelData);

}  // namespace game
