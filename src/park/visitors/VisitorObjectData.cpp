#include "park/visitors/VisitorObjectData.h"

#include "core/services/GetService.h"
#include "park/service/BeautifyService.h"

namespace game {

bool VisitorObjectData::ConditionFulfilled() const {
    if (Condition.StatisticName.empty() && Condition.BeautifyObjectIdentifier.empty()) return true;
    if (!Condition.IsMet()) return false;
    if (Condition.BeautifyConditionType != BeautifyConditionType::BeautifyObjectSkin) return true;
    auto* object = GetService<BeautifyService>().RecordOf(Condition.BeautifyObjectIdentifier);
    return object && object->SelectedSkinIndex == Condition.BeautifyObjectSkin;
}

}  // namespace game
