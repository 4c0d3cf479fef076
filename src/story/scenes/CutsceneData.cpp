#include "story/scenes/CutsceneData.h"

#include <stdexcept>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"
#include "story/scenes/CastService.h"
#include "story/scenes/Cutscene.h"

namespace game {

REGISTER(CutsceneData);

bool CutsceneData::ConditionsFulfilled() const {
    return TriggerType == CutsceneTriggerType::Statistic &&
           GetService<StatisticService>().HasReached(StatisticName, StatisticAmount);
}

bool CutsceneData::StopTriggerConditionFulfilled() const {
    return GetService<StatisticService>().HasReached(StopTriggerStatisticName, StopTriggerStatisticAmount);
}

void CutsceneData::CheckContent() const {
    if (!CameraRigPrefab->Get<ICutscene>())
        throw std::runtime_error(
            "needs a CameraRigPrefab that can be played, such as one built on \"Scene\"");
    if (TriggerType == CutsceneTriggerType::Statistic && StatisticName.empty())
        throw std::runtime_error("needs a StatisticName to begin with");
    if (NewDay && !WaitBeforePlaying)
        throw std::runtime_error("the day is written on the black, so it needs WaitBeforePlaying");
    for (auto& identifier : CutsceneObjectBindings) CheckCast(identifier);
    auto* cutscene = CameraRigPrefab->Get<Cutscene>();
    if (cutscene && cutscene->Parts().size() != CutsceneObjectBindings.size())
        throw std::runtime_error("has " + std::to_string(CutsceneObjectBindings.size()) +
                                 " CutsceneObjectBindings for " + std::to_string(cutscene->Parts().size()) +
                                 " tracks that name no object");
}

}  // namespace game
