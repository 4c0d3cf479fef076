#pragma once

#include <string>

#include "engine/base/Map.h"
#include "events/core/BaseEventData.h"
#include "runner/event/AbilityType.h"
#include "runner/event/CollectibleItem.h"

namespace game {

using AbilityLevels = Map<AbilityType, std::int32_t>;  // from 1 on

/// What is saved of the event's run. The album, which is the first three members, goes on in the next one.
struct EventDataAlpacaRun : BaseEventData {
    Map<ItemCategory, Map<std::string, bool>> UnlockedItems;  // those found; true: their reward is paid
    Map<ItemCategory, bool> ItemCategoryRewardClaims;
    Map<std::int32_t, bool> AlbumProgressRewardClaims;  // by `ScoreToUnlock`

    std::string LastSelectedAnimal;
    Map<std::string, AbilityLevels> AnimalSave;  // by the animals' identifiers
    std::string CurrentLeaderboardId;
    /// Earlier races whose prizes are still to come, by their leaderboards, with the player's points there.
    Map<std::string, std::int32_t> OwedPrizes;
    std::vector<std::string> PaidPrizes;  // the leaderboards of all races that have paid one
    /// What came of purchases when no race ran, as when somebody had to allow them: it is for the next one.
    Map<ItemId, std::int32_t> BoughtForNext;
    std::int32_t CurrentOffer = 0;                 // a place in the event's list
    std::int32_t CurrentAttemptPriceId = 0;        // so many attempts have been bought
    DateTime FreeRewardLastClaimed;                // a day
    std::int32_t RemainingAttemptProcessTime = 0;  // seconds to the next attempt, at the last save
    BOOST_DESCRIBE_CLASS(EventDataAlpacaRun, (BaseEventData),
                         (UnlockedItems, ItemCategoryRewardClaims, AlbumProgressRewardClaims,
                          LastSelectedAnimal, AnimalSave, CurrentLeaderboardId, OwedPrizes, PaidPrizes,
                          BoughtForNext, CurrentOffer, CurrentAttemptPriceId, FreeRewardLastClaimed,
                          RemainingAttemptProcessTime),
                         (), ())
};

}  // namespace game
