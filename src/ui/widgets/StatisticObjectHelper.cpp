#include "ui/widgets/StatisticObjectHelper.h"

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(StatisticObjectHelper);

void StatisticObjectHelper::Created() {
    auto& statistics = GetService<StatisticService>();
    statistics.OnUpdated(_condition.StatisticName).Add(this, &StatisticObjectHelper::Check);
    statistics.OnStatisticsReady.Add(this, &StatisticObjectHelper::Check);
    for (auto& object : _objectsToEnable) object->SetActive(false);
    Check();
}

void StatisticObjectHelper::Check() {
    if (!_condition.StatisticName.empty() && !_condition.IsMet()) return;
    for (auto& object : _objectsToEnable) object->SetActive(true);
    Destroy();
}

}  // namespace game
