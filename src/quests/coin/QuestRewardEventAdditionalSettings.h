#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "events/core/IEventAdditionalSettings.h"

namespace game {

/// While the event runs, each wish on the board also pays some of what the event counts in.
struct QuestRewardEventAdditionalSettings : IEventAdditionalSettings {
    float CoinToRewardRate = 0;     // so many coins of a quest bring one more; 0: each quest pays one
    EventItem RewardOnQuestFinish;  // its amount does not matter
    BOOST_DESCRIBE_CLASS(QuestRewardEventAdditionalSettings, (IEventAdditionalSettings),
                         (CoinToRewardRate, RewardOnQuestFinish), (), ())

    /// Of a quest that pays so many coins; one at least.
    EventItem RewardFor(std::int32_t coins) const;

    void CheckContent() const;
};

/// What all events that run now add to a quest that pays so many coins.
std::vector<EventItem> EventRewardsFor(std::int32_t coins);

}  // namespace game
