#include "core/statistics/StatisticCondition.h"

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"

namespace game {

bool StatisticCondition::IsMet() const {
    auto* amount = GetService<StatisticService>().Statistics().Find(StatisticName);
    return amount && *amount >= StatisticAmount;
}

}  // namespace game
