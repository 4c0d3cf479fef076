#include "merge/view/SelectableRewardObjectViewModel.h"

#include "engine/describe/Register.h"
#include "merge/objects/SelectableRewardObject.h"
#include "merge/popups/PopupSelectableReward.h"

namespace game {

REGISTER(SelectableRewardObjectViewModel);

void SelectableRewardObjectViewModel::Select() {
    if (!IsSelected()) return MergeObjectViewModel::Select();
    PopupSelectableReward::OpenFor(GridObject().As<SelectableRewardObject>());
}

}  // namespace game
