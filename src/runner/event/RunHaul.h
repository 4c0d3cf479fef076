#pragma once

#include <vector>

#include "runner/event/CollectibleItem.h"

namespace game {

/// What a run has brought home, as it was when the animal stopped.
struct RunHaul {
    std::vector<CollectedItem> Collected;
    std::vector<Shared<const CollectibleItem>> NewItems;  // that the album didn't have
    std::int32_t Score = 0, UpgradeCurrency = 0;
    bool Counts = false;  // not after a test run, nor when it is late
    bool IsLate = false;  // the event was over first

    /// What all that is worth, whoever has run.
    static RunHaul Of(std::vector<CollectedItem> collected);
};

}  // namespace game
