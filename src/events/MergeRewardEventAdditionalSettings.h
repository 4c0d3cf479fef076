#pragma once

#include "core/items/CountedItem.h"
#include "events/IEventAdditionalSettings.h"

namespace game {

/// While the event runs, merges may bring a thing of the board.
struct MergeRewardEventAdditionalSettings : IEventAdditionalSettings {
    float RewardProbability = 50;  // in percent, of each merge
    EventItem MergeRewardItem;
    BOOST_DESCRIBE_CLASS(MergeRewardEventAdditionalSettings, (), (RewardProbability, MergeRewardItem), (), ())
};

}  // namespace game
