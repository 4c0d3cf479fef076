// How things get from one cell to another.

#include "merge/board/MergeGridService.h"
#include "merge/board/MergeSequence.h"

namespace game {

void MergeGridService::Drop(Shared<BaseMergeObject> dragged, Vector2Int cell) {
    if (!dragged->GridPosition()) return;  // it has left the board under the finger
    if (auto there = _grid.GetGridObject(cell)) FinishMerge(*there);

    auto there = _grid.GetGridObject(cell);
    if (there == dragged || !_grid.GetCell(cell)) return dragged->OnGridObjectUpdated.Raise();
    if (!there) return Place(dragged, cell);
    auto target = there.As<BaseMergeObject>();
    if (target && TryMerge(target, dragged)) return;
    if (target && target->State == MergeObjectState::Free) {
        _grid.Swap(*dragged->GridPosition(), cell);
        target->OnGridObjectUpdated.Raise();
        return dragged->OnGridObjectUpdated.Raise();
    }
    Place(dragged, _grid.GetClosestFreeCell(cell).value_or(*dragged->GridPosition()));
}

void MergeGridService::Place(const Shared<GridObject>& object, Vector2Int cell) {
    _grid.OccupyCell(cell, object);
    object->OnGridObjectUpdated.Raise();
}

}  // namespace game
