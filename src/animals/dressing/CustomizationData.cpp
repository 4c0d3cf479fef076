#include "animals/dressing/CustomizationData.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(CustomizationData);

}  // namespace game
