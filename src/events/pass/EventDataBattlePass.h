#pragma once

#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "events/core/BaseEventData.h"
#include "events/pass/BattlePassTemplate.h"

namespace game {

/// What is saved of a pass's run.
struct EventDataBattlePass : BaseEventData {
    std::string BattlePassIdentifier;      // of its template
    std::int32_t BattlePassStepIndex = 0;  // so many steps are done
    bool BattlePassPremium = false;        // the golden row is open
    /// The places of steps, and for each those of its gifts that the player has.
    Map<std::int32_t, std::vector<std::int32_t>> ClaimedRewards;

    DateTime QuestEndTime;                            // then new quests come
    std::vector<std::string> ActiveQuestIdentifiers;  // the endless ones first
    std::vector<std::string> FinishedQuestIdentifiers;
    Map<std::string, std::int32_t> CountedBefore;  // what a quest's statistic was when the quest came
    BOOST_DESCRIBE_CLASS(EventDataBattlePass, (BaseEventData),
                         (BattlePassIdentifier, BattlePassStepIndex, BattlePassPremium, ClaimedRewards,
                          QuestEndTime, ActiveQuestIdentifiers, FinishedQuestIdentifiers, CountedBefore),
                         (), ())
};

}  // namespace game
