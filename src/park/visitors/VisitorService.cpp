#include "park/visitors/VisitorService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(VisitorService);

}  // namespace game
