#include "merge/board/MergeGrid.h"

#include <algorithm>
#include <cstdlib>

namespace game {

MergeGrid::MergeGrid(Vector2Int size, std::vector<MergeGridCell> cells)
    : _size(size), _places(size.x * size.y, -1) {
    for (auto& cell : cells) {
        if (!Contains(cell.GridPosition) || GetCell(cell.GridPosition)) continue;
        _places[IndexOf(cell.GridPosition)] = static_cast<int>(_cells.size());
        Put(_cells.emplace_back(cell.GridPosition), cell.GridObject);
    }
}

const MergeGridCell* MergeGrid::GetCell(Vector2Int position) const {
    if (!Contains(position)) return nullptr;
    int place = _places[IndexOf(position)];
    return place < 0 ? nullptr : &_cells[place];
}

MergeGridCell* MergeGrid::Find(Vector2Int position) { return const_cast<MergeGridCell*>(GetCell(position)); }

Shared<GridObject> MergeGrid::GetGridObject(Vector2Int position) const {
    const MergeGridCell* cell = GetCell(position);
    return cell ? cell->GridObject : nullptr;
}

std::vector<const MergeGridCell*> MergeGrid::GetNeighbourCells(Vector2Int position) const {
    std::vector<const MergeGridCell*> neighbours;
    for (Vector2Int step : {Vector2Int{-1, 0}, {1, 0}, {0, -1}, {0, 1}}) {
        if (auto* cell = GetCell({position.x + step.x, position.y + step.y})) neighbours.push_back(cell);
    }
    return neighbours;
}

std::vector<Vector2Int> MergeGrid::FreeCells() const {
    std::vector<Vector2Int> free;
    for (auto& cell : _cells) {
        if (cell.IsFree()) free.push_back(cell.GridPosition);
    }
    return free;
}

std::optional<Vector2Int> MergeGrid::GetClosestFreeCell(Vector2Int position) const {
    std::optional<Vector2Int> closest;
    int least = 0;
    for (Vector2Int free : FreeCells()) {
        int ring = std::max(std::abs(free.x - position.x), std::abs(free.y - position.y));
        if (closest && ring >= least) continue;
        closest = free;
        least = ring;
    }
    return closest;
}

void MergeGrid::Put(MergeGridCell& cell, Shared<GridObject> object) {
    if (cell.GridObject) cell.GridObject->_gridPosition.reset();
    cell.GridObject = std::move(object);
    if (cell.GridObject) cell.GridObject->_gridPosition = cell.GridPosition;
}

bool MergeGrid::OccupyCell(Vector2Int position, const Shared<GridObject>& object) {
    MergeGridCell* cell = Find(position);
    if (!cell || !cell->IsFree()) return false;
    if (auto from = object->GridPosition()) FreeCell(*from);
    Put(*cell, object);
    return true;
}

void MergeGrid::FreeCell(Vector2Int position) {
    if (MergeGridCell* cell = Find(position)) Put(*cell, nullptr);
}

void MergeGrid::Swap(Vector2Int a, Vector2Int b) {
    Shared<GridObject> first = GetGridObject(a), second = GetGridObject(b);
    FreeCell(a);
    FreeCell(b);
    if (second) OccupyCell(a, second);
    if (first) OccupyCell(b, first);
}

}  // namespace game
