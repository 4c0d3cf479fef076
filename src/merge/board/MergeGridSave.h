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
    DateTime EndlessEnergyDate;                              // until when it lasts
    DateTime EndlessEnergySeen;                              // when it was last looked whether it does
    BOOST_DESCRIBE_CLASS(MergeGridSave, (), (MergeGridSaveDatas, EndlessEnergyDate, EndlessEnergySeen), (),
                         ())
};

}  // namespace game
