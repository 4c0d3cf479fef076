#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Map.h"
#include "merge/board/MergeGridCell.h"

namespace game {

/// A board as saves hold it.
struct MergeGridSaveData {
    std::string Identifier;
    std::vector<MergeGridCell> GridCells;
    bool IsUnlocked = true;  // it has been built; others have no record
    BOOST_DESCRIBE_CLASS(MergeGridSaveData, (), (Identifier, GridCells, IsUnlocked), (), ())
};

/// Everything that saves know of the merge boards.
struct MergeGridSave {
    Map<std::string, MergeGridSaveData> MergeGridSaveDatas;  // by identifier
    DateTime EndlessEnergyStart, EndlessEnergyDate;        // from when until when it lasts
    BOOST_DESCRIBE_CLASS(MergeGridSave, (), (MergeGridSaveDatas, EndlessEnergyStart, EndlessEnergyDate), (),
                         ())
};

}  // namespace game
