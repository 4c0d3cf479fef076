#include "quests/ObjectiveCounter.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "merge/board/MergeGridService.h"

namespace game {

void ObjectiveCounter::Look() {
    _free.clear();
    for (auto& cell : GetService<MergeGridService>().Grid().Cells()) {
        auto* object = dynamic_cast<const BaseMergeObject*>(cell.GridObject.Get());
        if (object && object->State == MergeObjectState::Free) _free.push_back(object->Template.Get());
    }
}

bool ObjectiveCounter::Count(std::vector<QuestObjective>& objectives) const {
    bool hasChanged = false;
    for (auto objective = objectives.begin(); objective != objectives.end(); ++objective) {
        const auto* item = objective->NeededItem.Get();
        auto left = static_cast<std::int32_t>(std::count(_free.begin(), _free.end(), item));
        for (auto earlier = objectives.begin(); earlier != objective; ++earlier)
            if (earlier->NeededItem.Get() == item) left -= earlier->ActualAmount;
        const std::int32_t actual = std::clamp(left, 0, std::max(objective->NeededAmount, 0));
        hasChanged |= std::exchange(objective->ActualAmount, actual) != actual;
    }
    return hasChanged;
}

}  // namespace game
