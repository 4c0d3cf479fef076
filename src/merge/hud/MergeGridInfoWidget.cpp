#include "merge/hud/MergeGridInfoWidget.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(MergeGridInfoWidget);

}  // namespace game
