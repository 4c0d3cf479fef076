#pragma once

#include "merge/objects/GridObject.h"

namespace game {

/// A cell of the merge board, as it stands and as it is saved.
struct MergeGridCell {
    Vector2Int GridPosition;  // from 1 on, to the right and downwards
    Shared<game::GridObject> GridObject;
    BOOST_DESCRIBE_CLASS(MergeGridCell, (), (GridPosition, GridObject), (), ())

    bool IsFree() const { return !GridObject; }
};

}  // namespace game
