#include "core/statistics/StatisticCondition.h"

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"

namespace game {

bool StatisticCondition::IsMet() const {
    return GetService<StatisticService>().HasReached(StatisticName, StatisticAmount);
}

bool StatisticCondition::IsReached() const {
    return GetService<StatisticService>().GetStatisticAmount(StatisticName) >= StatisticAmount;
}

}  // namespace game
