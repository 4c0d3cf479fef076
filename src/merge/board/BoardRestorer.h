#pragma once

#include "merge/board/MergeGridCell.h"
#include "merge/board/MergeGridTemplate.h"
#include "merge/objects/MergeLines.h"

namespace game {

/// Makes the cells of a board: from its layout for a new player, or from a save, which may be older than the
/// layout and the kinds of things that there are.
class BoardRestorer {
 public:
    BoardRestorer(const MergeGridTemplate& board, const MergeLines& lines)
        : _layout(board.DefaultConfiguration()), _lines(lines) {}

    std::vector<MergeGridCell> NewCells() const;
    /// Sources have rested for the seconds that the game was closed. Objects whose cells are gone move to
    /// free ones. Those that find none, and those that this version of the game does not know, are put into
    /// `unknown`, so that no save loses them. Cells that have come since are as the layout says.
    std::vector<MergeGridCell> Restore(std::vector<MergeGridCell> saved, double secondsAway,
                                       std::vector<MergeGridCell>& unknown) const;
    /// Makes a saved object complete again. False when there is no such kind any more.
    static bool Recognise(Shared<GridObject>& saved, const MergeLines& lines, double secondsAway);

 private:
    std::vector<MergeGridTemplateCellData> _layout;
    const MergeLines& _lines;
};

}  // namespace game
