#pragma once

#include <optional>

#include "core/Engine.h"
#include "engine/base/Shared.h"
#include "engine/base/Signal.h"
#include "engine/base/Vector.h"

namespace game {

class GridObjectViewModel;

/// Whatever lies in a cell of the merge board. Its cell owns it, `MergeGridService` moves and removes it, and
/// saves hold it with its class. What the player sees of it is its view, which follows it by itself.
class GridObject : public Owner {
 public:
    /// It has changed, or lies elsewhere now.
    Signal<> OnGridObjectUpdated;

    /// Its cell's place on the board; none once it has left.
    const std::optional<Vector2Int>& GridPosition() const { return _gridPosition; }
    /// None while the board is not shown yet, and for what has left it.
    const Ref<GridObjectViewModel>& View() const { return _view; }

    /// It leaves the board: whatever it had under way stops.
    virtual void Dispose() {}

 private:
    friend class MergeGrid;
    friend class GridObjectViewModel;
    BOOST_DESCRIBE_CLASS(GridObject, (), (), (), ())

    std::optional<Vector2Int> _gridPosition;
    Ref<GridObjectViewModel> _view;
};

}  // namespace game
