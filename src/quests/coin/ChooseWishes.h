#pragma once

#include <vector>

#include "quests/coin/QuestCoinData.h"
#include "quests/QuestSaveData.h"

namespace game {

/// What a new quest asks for. Where things that merge no further fill up the board, it is two of those,
/// unless one that is `running` will take them. Else things of lines for which the player has a source; none
/// when there is no such line.
std::vector<Shared<const MergeObjectTemplate>> ChooseWishes(const QuestCoinData& data,
                                                            const QuestSave& running);

}  // namespace game
