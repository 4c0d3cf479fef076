#pragma once

#include "core/services/InitializableService.h"
#include "engine/base/DateTime.h"
#include "merge/board/MergeGridTheme.h"

namespace game {

/// The rules of the merge board: what lies where, and what becomes of it.
class MergeGridService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// Enters the board of a theme. While the game starts it is built, with what was saved.
    void StartMergeGrid(MergeGridTheme, bool /*load*/) {}
    void ExitMergeGrid() {}

    /// Nothing costs energy until then.
    DateTime EndlessEnergy() const { return _endlessEnergy; }
    void SetEndlessEnergy(DateTime end) { _endlessEnergy = end; }
    bool IsEndlessEnergyActive() const;

 private:
    BOOST_DESCRIBE_CLASS(MergeGridService, (InitializableService), (), (), ())

    DateTime _endlessEnergy;
};

}  // namespace game
