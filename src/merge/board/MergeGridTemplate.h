#pragma once

#include <vector>

#include "engine/base/Shared.h"
#include "engine/base/Vector.h"
#include "merge/board/MergeGridTheme.h"
#include "merge/objects/MergeObjectState.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// A cell of a board, and what lies in it when a player sees it first.
struct MergeGridTemplateCellData {
    Vector2Int CellPosition;  // from 1 on, to the right and downwards
    MergeObjectState CellState = MergeObjectState::Free;
    Shared<const MergeObjectTemplate> CellObject;  // none: it is empty,
    bool IsBlocked = false;                        // or a bush fills it for good
    std::string AddWatchRewardItemName;            // what counts the adverts that free a `PayBlocked` object,
    std::int32_t AddsToWatch = 0;                  // and how many that takes
};

/// A merge board. Its key is the one that saves know it by.
///
/// Authors draw it: a text for each row, with a word for each cell. "plant_1" lies there free, "#plant_1" is
/// `Static`, "$plant_1" `PayBlocked`, "!plant_1" `SpecialPayBlocked`, "*" a bush that never opens, "." an
/// empty cell, and "-" is no cell at all. "$plant_1:3" takes 3 adverts, whatever its level; those for
/// "$plant_1:3:pond" and "$plant_2:4:pond" are counted together.
struct MergeGridTemplate : Asset {
    MergeGridTheme Theme = MergeGridTheme::Grass;
    Sprite GamefieldTile01, GamefieldTile02;  // take turns, beginning with the second
    Sprite Background;                        // fills the screen behind the board
    std::vector<std::string> Rows;
    BOOST_DESCRIBE_CLASS(MergeGridTemplate, (Asset),
                         (Theme, GamefieldTile01, GamefieldTile02, Background, Rows), (), ())
    static constexpr std::string_view Needed[] = {"Rows"};

    const std::string& Identifier() const { return Name(); }
    std::int32_t GridWidth() const;
    std::int32_t GridHeight() const { return static_cast<std::int32_t>(Rows.size()); }
    /// The cells as they are drawn, row by row. They are read anew each time: keep them while you need them.
    std::vector<MergeGridTemplateCellData> DefaultConfiguration() const;
    void CheckContent() const;
};

}  // namespace game
