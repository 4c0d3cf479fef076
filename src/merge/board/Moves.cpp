// How things come onto the board, get from one cell to another, and leave again.

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/util/BrisvaneExtensions.h"
#include "engine/scene/Instantiate.h"
#include "merge/board/MergeGridService.h"
#include "merge/board/MergeSequence.h"
#include "merge/locked/Bubbles.h"
#include "merge/objects/BlockerObject.h"
#include "merge/objects/SelectableRewardObject.h"
#include "merge/objects/SourceMergeObject.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/flights/RewardFlights.h"
#include "ui/sound/SoundService.h"

namespace game {

bool MergeGridService::SpawnMergeObject(const Shared<const MergeObjectTemplate>& kind,
                                        MergeObjectState state) {
    auto free = _grid.FreeCells();
    return !free.empty() && SpawnMergeObjectAt(kind, state, GetRandom(free));
}

bool MergeGridService::SpawnMergeObjectAt(const Shared<const MergeObjectTemplate>& kind,
                                          MergeObjectState state, Vector2Int cell) {
    if (!_grid.GetCell(cell) || _grid.GetGridObject(cell)) return false;
    PutOnBoard(NewMergeObject(kind, state), cell);
    OnMergeGridUpdated.Raise();
    return true;
}

bool MergeGridService::PlaceObject(const Shared<BaseMergeObject>& object, std::optional<Vector2Int> cell,
                                   Vector3 from) {
    const auto free = _grid.FreeCells();
    if (!cell && free.empty())
        return Refuse({_grid.Size().x / 2 + 1, _grid.Size().y / 2},
                      Loca::Get(LocaTable::MergeGrid, "no_free_space")),
               false;
    if (!cell) cell = GetRandom(free);
    if (!_grid.GetCell(*cell)) return false;
    if (_grid.GetGridObject(*cell))
        return Refuse(*cell, Loca::Get(LocaTable::MergeGrid, "cell_occupied")), false;
    PutOnBoard(object, *cell);
    FlyIn(object, from);
    OnPlaceObjectFromInventory.Raise(*object);
    OnMergeGridUpdated.Raise();
    return true;
}

void MergeGridService::PutOnBoard(const Shared<GridObject>& object, Vector2Int cell) {
    if (!_grid.OccupyCell(cell, object)) throw std::logic_error("[MergeGrid] the cell is not empty");
    if (auto source = object.As<SourceMergeObject>()) source->ContinueWaits();
    CreateView(object);
    auto merges = object.As<BaseMergeObject>();
    if (!merges) return;
    if (merges->State == MergeObjectState::BubbleTrapped) GetService<Bubbles>().BeginLife(merges);
    RememberDiscovery(*merges);
}

void MergeGridService::CreateView(const Shared<GridObject>& object) {
    auto& prefab = object.As<SourceMergeObject>()        ? _sourceView
                   : object.As<SelectableRewardObject>() ? _selectableView
                   : object.As<BlockerObject>()          ? _blockerView
                                                         : _mergeObjectView;
    Instantiate(prefab, *_mergeObjectContainer).Show(object);
}

void MergeGridService::Drop(Shared<BaseMergeObject> dragged, Vector2Int cell) {
    // A finger that still holds it lets go first, or it would merge twice.
    if (dragged->View()) dragged->View()->Withdraw();
    if (auto there = _grid.GetGridObject(cell)) FinishMerge(*there);
    if (!FinishMerge(*dragged)) return;  // it has left the board under the finger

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
    GetService<SoundService>().PlaySound("Effects", "Board_Refuse");
    dragged->View()->Refuse();
    Place(dragged, _grid.GetClosestFreeCell(cell).value_or(*dragged->GridPosition()));
}

void MergeGridService::Place(const Shared<GridObject>& object, Vector2Int cell) {
    _grid.OccupyCell(cell, object);
    object->OnGridObjectUpdated.Raise();
}

void MergeGridService::DisposeGridObject(Shared<GridObject> object) {
    if (!FinishMerge(*object)) return;
    const Vector2Int cell = *object->GridPosition();
    TakeOff(*object);
    RefreshNeighbours(cell);
    OnMergeGridUpdated.Raise();
}

void MergeGridService::TakeOff(GridObject& object) {
    if (!object.GridPosition()) return;
    object.Dispose();
    ClearCell(*object.GridPosition());
}

void MergeGridService::ClearCell(Vector2Int cell) {
    auto view = _grid.GetGridObject(cell)->View();
    _grid.FreeCell(cell);  // first, since a finger that carries the object drops it now
    if (view) view->Leave();
}

}  // namespace game
