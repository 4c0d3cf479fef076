#include "merge/board/MergeGridService.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(MergeGridService);

}  // namespace game
