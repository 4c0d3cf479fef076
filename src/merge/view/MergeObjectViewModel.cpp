#include "merge/view/MergeObjectViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "merge/board/MergeGridService.h"
#include "merge/input/DragComponent.h"

namespace game {

REGISTER(MergeObjectViewModel);

void MergeObjectViewModel::Created() {
    Need<DragComponent>().OnDragEnd.Add(this, &MergeObjectViewModel::OnEndDrag);
}

void MergeObjectViewModel::Refresh() {
    GridObjectViewModel::Refresh();
    auto object = GridObject().As<BaseMergeObject>();
    _sprite->SetSprite(object->Template->Sprite);
    _sprite->SetAlpha(object->State == MergeObjectState::Free ? 1 : 0.4f);
}

void MergeObjectViewModel::OnEndDrag(bool hasMoved) {
    if (!hasMoved) return Refresh();
    GetService<MergeGridService>().Drop(GridObject().As<BaseMergeObject>(),
                                        MergeGridService::CellAt(DragComponent::PlaceUnderFinger()));
}

}  // namespace game
