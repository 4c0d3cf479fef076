#pragma once

#include "quests/QuestSaveData.h"

namespace game {

/// The quests that pay for a stage of the park, one for each part of its price. They ask for what the
/// stage takes now, and are as far as they were in the loaded record. None for a stage whose price is not
/// things of the board.
Shared<QuestSeriesSaveData> MakeSeries(const Shared<const BeautifyObjectData>& object,
                                       const Shared<const BeautifyObjectVisualData>& stage,
                                       const Map<std::string, Shared<QuestSeriesSaveData>>& loaded);

}  // namespace game
