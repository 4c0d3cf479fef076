#pragma once

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"
#include "quests/SpecialQuestData.h"

namespace game {

/// Quests that give something which exists only once.
class SpecialQuestService : public InitializableService, public virtual IInitializationProgressService {
 public:
    Signal<const SpecialQuestData&> OnQuestFinished;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(SpecialQuestService, (InitializableService), (), (), ())
};

}  // namespace game
