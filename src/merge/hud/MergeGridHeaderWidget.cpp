#include "merge/hud/MergeGridHeaderWidget.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(MergeGridHeaderWidget);

void MergeGridHeaderWidget::NewRefresh() {}

}  // namespace game
