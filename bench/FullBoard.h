#pragma once

#include <vector>

#include "core/services/GetService.h"
#include "merge/board/MergeGridService.h"
#include "RunningGame.h"

/// The player is on a board where no two neighbours are equal, and no cell is empty.
struct FullBoard : RunningGame {
    game::MergeGridService& Board = game::GetService<game::MergeGridService>();

    explicit FullBoard(game::MergeGridTheme theme = game::MergeGridTheme::Grass,
                       engine::Vector2Int pictureSize = {36, 78}, const std::string& scene = "Practised")
        : RunningGame(scene, pictureSize) {
        Board.StartMergeGrid(theme);
        for (auto& cell : std::vector(Board.Grid().Cells())) {
            if (cell.GridObject) Board.DisposeGridObject(cell.GridObject);
            Lay(cell.GridPosition.x % 2 ? "wood_1" : "clay_1", cell.GridPosition);
        }
        Frame();
    }
    engine::Shared<game::BaseMergeObject> Lay(const char* kind, engine::Vector2Int cell) {
        Board.SpawnMergeObjectAt(Board.Lines().GetMergeObjectTemplate(kind), game::MergeObjectState::Free,
                                 cell);
        return Board.Grid().Get<game::BaseMergeObject>(cell);
    }
    engine::Shared<game::BaseMergeObject> Replace(const char* kind, engine::Vector2Int cell) {
        Board.DisposeGridObject(Board.Grid().GetGridObject(cell));
        return Lay(kind, cell);
    }
};
