#pragma once

#include <vector>

#include "merge/board/MergeGridCell.h"

namespace game {

/// The cells of the merge board and what lies in them, in the order of the board's record. It keeps objects
/// and cells in step and answers where things are; the rules of the game are elsewhere. Owned by
/// `MergeGridService`.
class MergeGrid {
 public:
    MergeGrid() = default;
    /// Cells beyond the size, or in the place of an earlier one, don't take part.
    MergeGrid(Vector2Int size, std::vector<MergeGridCell> cells);

    const std::vector<MergeGridCell>& Cells() const { return _cells; }
    Vector2Int Size() const { return _size; }

    /// None where the board has no cell.
    const MergeGridCell* GetCell(Vector2Int position) const;
    /// None also where the cell is empty.
    Shared<GridObject> GetGridObject(Vector2Int position) const;
    template <class T>
    Shared<T> Get(Vector2Int position) const {
        return GetGridObject(position).As<T>();
    }
    /// All things of that class, in the order of their cells: `All<SourceMergeObject>()`.
    template <class T>
    std::vector<Shared<T>> All() const {
        std::vector<Shared<T>> all;
        for (auto& cell : _cells) {
            if (auto object = cell.GridObject.template As<T>()) all.push_back(object);
        }
        return all;
    }
    /// Those to the left, to the right, above and below.
    std::vector<const MergeGridCell*> GetNeighbourCells(Vector2Int position) const;
    std::vector<Vector2Int> FreeCells() const;
    bool IsGridFull() const { return FreeCells().empty(); }
    /// The first empty cell of the smallest square around the position that has one; the position itself when
    /// it is empty.
    std::optional<Vector2Int> GetClosestFreeCell(Vector2Int position) const;

    /// Puts the object there, from wherever it lies now. False, and nothing happens, unless the cell is
    /// empty.
    bool OccupyCell(Vector2Int position, const Shared<GridObject>& object);
    void FreeCell(Vector2Int position);
    void Swap(Vector2Int a, Vector2Int b);

 private:
    bool Contains(Vector2Int position) const {
        return position.x >= 1 && position.y >= 1 && position.x <= _size.x && position.y <= _size.y;
    }
    std::size_t IndexOf(Vector2Int position) const { return (position.y - 1) * _size.x + position.x - 1; }
    MergeGridCell* Find(Vector2Int position);
    static void Put(MergeGridCell& cell, Shared<GridObject> object);

    Vector2Int _size;
    std::vector<MergeGridCell> _cells;
    std::vector<int> _places;  // of the cells, row by row; -1 where there is none
};

}  // namespace game
