#pragma once

#include <string>
#include <vector>

#include "runner/event/BoosterItem.h"
#include "runner/event/CollectibleItem.h"

namespace game {

/// What the player has chosen for a run.
struct RunChoice {
    std::string Animal;  // its identifier
    std::vector<BoosterItem> Boosters;
    Shared<const CollectibleItem> TrackerItem;  // what the Tracker brings
    bool IsTestRun = false;                     // it costs an attempt, too, but brings nothing
};

}  // namespace game
