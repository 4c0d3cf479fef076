#pragma once

#include "core/services/InitializableService.h"
#include "merge/objects/IPlayersTasks.h"
#include "quests/QuestTemplate.h"

namespace game {

/// Gives players things to merge and hand in, and rewards them.
class QuestService : public InitializableService, public virtual INeededObjects {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    bool IsNeeded(const MergeObjectTemplate& /*kind*/) const override { return false; }
    /// The quest that authors gave that identifier, or none.
    const QuestTemplate* GetQuest(const std::string& /*identifier*/) const { return nullptr; }

 private:
    BOOST_DESCRIBE_CLASS(QuestService, (InitializableService), (), (), ())
};

}  // namespace game
