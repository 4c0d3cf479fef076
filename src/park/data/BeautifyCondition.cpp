#include "park/data/BeautifyCondition.h"

#include <algorithm>
#include <stdexcept>

#include "core/services/GetService.h"
#include "park/service/BeautifyService.h"

namespace game {

bool BeautifyCondition::IsMet() const {
    if (BeautifyConditionType == game::BeautifyConditionType::Statistic) return StatisticCondition::IsMet();
    auto* record = GetService<BeautifyService>().RecordOf(BeautifyObjectIdentifier);
    if (!record) return false;
    if (BeautifyConditionType == game::BeautifyConditionType::BeautifyObject)
        return record->VisualLevel >= BeautifyObjectLevel;
    return std::ranges::count(record->UnlockedSkins, BeautifyObjectSkin) > 0;
}

void BeautifyCondition::CheckContent() const {
    const bool asksForCount = BeautifyConditionType == game::BeautifyConditionType::Statistic;
    if ((asksForCount ? StatisticName : BeautifyObjectIdentifier).empty())
        throw std::runtime_error(asksForCount ? "it needs a StatisticName"
                                              : "it needs a BeautifyObjectIdentifier");
}

}  // namespace game
