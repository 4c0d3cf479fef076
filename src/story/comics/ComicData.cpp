#include "story/comics/ComicData.h"

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(ComicData);

bool ComicData::IsUnlocked() const {
    auto& statistics = GetService<StatisticService>();
    return statistics.GetStatisticAmount(StartConditionStatisticName) >= StartConditionStatisticAmount;
}

bool ComicData::IsLocked() const {
    return GetService<StatisticService>().GetStatisticAmount(LockConditionName) >=
           LockConditionStatisticAmount;
}

}  // namespace game
