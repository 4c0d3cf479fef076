#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "merge/board/MergeGridTheme.h"
#include "merge/objects/MergeObjectState.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// A cell of a board, and what lies in it when a player sees it first.
struct MergeGridTemplateCellData {
    Vector2Int CellPosition;  // from 1 on, to the right and downwards
    MergeObjectState CellState = MergeObjectState::Free;
    Shared<const MergeObjectTemplate> CellObject;  // none: it is empty
    std::string AddWatchRewardItemName;            // what counts the adverts that free a `PayBlocked` object,
    std::int32_t AddsToWatch = 0;                  // and how many that takes
    BOOST_DESCRIBE_CLASS(MergeGridTemplateCellData, (),
                         (CellPosition, CellState, CellObject, AddWatchRewardItemName, AddsToWatch), (), ())
};

/// A merge board. Its key is the one that saves know it by. Cells that are not listed don't exist.
struct MergeGridTemplate : Asset {
    MergeGridTheme Theme = MergeGridTheme::Grass;
    std::int32_t GridWidth = 5, GridHeight = 5;
    std::vector<MergeGridTemplateCellData> DefaultConfiguration;
    BOOST_DESCRIBE_CLASS(MergeGridTemplate, (Asset), (Theme, GridWidth, GridHeight, DefaultConfiguration), (),
                         ())

    const std::string& Identifier() const { return Name(); }
};

}  // namespace game
