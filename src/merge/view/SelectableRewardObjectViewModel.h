#pragma once

#include "merge/view/MergeObjectViewModel.h"

namespace game {

/// A gift on the board. The first tap selects it, like any other thing, and the next one opens it.
class SelectableRewardObjectViewModel : public MergeObjectViewModel {
 public:
    void Select() override;

 private:
    BOOST_DESCRIBE_CLASS(SelectableRewardObjectViewModel, (MergeObjectViewModel), (), (), ())
};

}  // namespace game
