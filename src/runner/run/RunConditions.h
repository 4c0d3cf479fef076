#pragma once

#include <vector>

#include "runner/event/BoosterItem.h"
#include "runner/event/EventDataAlpacaRun.h"
#include "runner/event/SelectableAnimal.h"

namespace game {

/// What a run begins with: who runs and how well, what helps, and what may lie on the way.
struct RunConditions {
    Shared<const SelectableAnimal> Animal;
    AbilityLevels Levels;
    std::vector<BoosterItem> Boosters;
    Shared<const CollectibleItem> TrackerItem;  // which the Tracker brings
    std::vector<TrackType> Tracks = {TrackType::Starter};
    std::vector<EventType> Events;
    Map<ItemCategory, std::vector<Shared<const CollectibleItem>>> Items;
    std::int32_t FirstMetre = 0;  // for trying out what comes later on
};

enum class RunEnd { Fallen, BagFull, Finished };

}  // namespace game
