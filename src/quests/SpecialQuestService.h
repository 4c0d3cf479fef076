#pragma once

#include "core/services/PreloadingService.h"
#include "quests/SpecialQuestData.h"
#include "ui/shop/ItemType.h"

namespace game {

/// Quests that give something which exists only once.
class SpecialQuestService : public PreloadingService {
 public:
    Signal<const SpecialQuestData&> OnQuestFinished;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// What finished quests have taken out of play: the board gives none of it any more.
    const std::vector<ItemType>& RemovedItemTypes() const { return _removedItemTypes; }

 private:
    std::vector<ItemType> _removedItemTypes;
    BOOST_DESCRIBE_CLASS(SpecialQuestService, (PreloadingService), (), (), (_removedItemTypes))
};

}  // namespace game
