#include "merge/popups/PopupMergeInfo.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(PopupMergeInfo);

}  // namespace game
