#pragma once

#include "core/services/PreloadingService.h"
#include "quests/SpecialQuestData.h"

namespace game {

/// Quests that give something which exists only once.
class SpecialQuestService : public PreloadingService {
 public:
    Signal<const SpecialQuestData&> OnQuestFinished;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

 private:
    BOOST_DESCRIBE_CLASS(SpecialQuestService, (PreloadingService), (), (), ())
};

}  // namespace game
