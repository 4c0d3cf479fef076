#include "merge/input/SelectComponent.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(SelectComponent);

}  // namespace game
