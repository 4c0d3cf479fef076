#include "park/data/BeautifyObjectSaveData.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(BeautifyObjectSaveData);

BeautifyState BeautifyObjectSaveData::StateOf(const BeautifyObjectVisualData& stage) const {
    if (VisualLevel >= stage.Level) return BeautifyState::Finished;
    if (Level >= stage.Level) return BeautifyState::Upgraded;
    return stage.ConditionFulfilled() ? BeautifyState::Unlocked : BeautifyState::Locked;
}

}  // namespace game
