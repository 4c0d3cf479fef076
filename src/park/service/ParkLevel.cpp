#include "park/service/ParkLevel.h"

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "ui/flights/RewardFlights.h"

namespace game {

void ParkLevel::Begin() {
    _level = 1;
    if (!GetService<StatisticService>().Statistics().Contains("Obstacle_Stump")) return;
    CreditBuilt();
    std::vector<BeautifyItem> rewards;
    while (CanRise()) {
        const auto step = TakeStep();
        rewards.insert(rewards.end(), step.begin(), step.end());
    }
    GetService<RewardFlights>().Celebrate(rewards, false);
}

void ParkLevel::CreditBuilt() {
    const ItemId& experience = _park.ActualBeautifyLevelData()->NeededItemIdentifier;
    for (auto& [identifier, object] : _park.BeautifyObjects())
        for (auto& stage : object->BeautifyObjectVisuals())
            for (auto& reward : stage->UpgradeRewards())
                if (stage->BeautifyState() == BeautifyState::Finished && reward.ItemIdentifier == experience)
                    CreditItem(experience, reward.ItemAmount);
}

/// Not from the last level, and not for nothing, or it would never end.
bool ParkLevel::CanRise() const {
    const auto data = _park.ActualBeautifyLevelData();
    return data->NeededItemAmount > 0 && !_park.IsHighestLevel() &&
           GetService<InventoryService>().GetInventoryItemStackableAmount(data->NeededItemIdentifier) >=
               data->NeededItemAmount;
}

bool ParkLevel::Rise() {
    if (!CanRise()) return false;
    const auto rewards = TakeStep();
    TrackEvent("Level_" + std::to_string(_level));
    GetService<StatisticService>().SetStatistic("BeautifyLevel", _level);
    _park.OnBeautifyLevelUp.Raise(_level, rewards);
    return true;
}

/// The level comes first: whoever hears of what is taken and given may ask for it.
std::vector<BeautifyItem> ParkLevel::TakeStep() {
    const auto data = _park.ActualBeautifyLevelData();
    ++_level;
    GetService<InventoryService>().DecreaseInventoryItemStackable(data->NeededItemIdentifier,
                                                                  data->NeededItemAmount);
    for (auto& reward : data->Rewards) CreditItem(reward.ItemIdentifier, reward.ItemAmount);
    return data->Rewards;
}

}  // namespace game
