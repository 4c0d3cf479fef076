#pragma once

#include "core/services/Service.h"
#include "park/popups/IStageQuests.h"
#include "quests/QuestSaveData.h"

namespace game {

/// Tells the park which quest comes next for a stage, and hands it in. Of those that run at once, one that is
/// ready comes first.
class StageQuests : public Service, public virtual IStageQuests {
 public:
    std::optional<StageQuest> QuestFor(const BeautifyObjectVisualData& stage) const override;
    bool HandIn(const BeautifyObjectVisualData& stage) override;

 private:
    BOOST_DESCRIBE_CLASS(StageQuests, (Service), (), (), ())
};

}  // namespace game
