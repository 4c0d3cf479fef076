#pragma once

#include "core/services/PreloadingService.h"
#include "merge/objects/IRemovedItemTypes.h"
#include "quests/SpecialQuestData.h"

namespace game {

/// Quests that give something which exists only once.
class SpecialQuestService : public PreloadingService, public IRemovedItemTypes {
 public:
    Signal<const SpecialQuestData&> OnQuestFinished;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// What finished quests have taken out of play.
    const std::vector<ItemType>& RemovedItemTypes() const override { return _removedItemTypes; }

 private:
    std::vector<ItemType> _removedItemTypes;
    BOOST_DESCRIBE_CLASS(SpecialQuestService, (PreloadingService), (), (), (_removedItemTypes))
};

}  // namespace game
