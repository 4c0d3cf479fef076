#pragma once

#include "merge/objects/BaseMergeObject.h"
#include "merge/view/GridObjectViewModel.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

/// A thing on the board that merges: the player carries and selects it.
class MergeObjectViewModel : public GridObjectViewModel {
 public:
    void Created() override;

 protected:
    void Refresh() override;

 private:
    void OnEndDrag(bool hasMoved);

    Ref<SpriteRenderer> _sprite;
    BOOST_DESCRIBE_CLASS(MergeObjectViewModel, (GridObjectViewModel), (), (), (_sprite))
};

}  // namespace game
