#include "story/comics/ComicData.h"

#include <stdexcept>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(ComicData);

void ComicData::CheckContent() const {
    if (Pages.empty()) throw std::runtime_error("a comic needs a page at least");
    if (LockConditionStatisticAmount <= 0)
        throw std::runtime_error("it would never begin: LockConditionStatisticAmount must be above 0");
}

bool ComicData::IsUnlocked() const {
    auto& statistics = GetService<StatisticService>();
    return statistics.GetStatisticAmount(StartConditionStatisticName) >= StartConditionStatisticAmount;
}

bool ComicData::IsLocked() const {
    return GetService<StatisticService>().GetStatisticAmount(LockConditionName) >=
           LockConditionStatisticAmount;
}

}  // namespace game
