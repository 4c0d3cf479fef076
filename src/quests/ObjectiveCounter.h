#pragma once

#include <vector>

#include "merge/objects/QuestObjective.h"

namespace game {

/// Compares what quests ask for with the free things of the board, as they lie there when it is made. Each
/// quest counts for itself: two may rely on the same thing, but no thing counts twice for one.
class ObjectiveCounter {
 public:
    ObjectiveCounter();

    /// Sets what each objective has. False when nothing is different from before.
    bool Count(std::vector<QuestObjective>& objectives) const;

 private:
    std::vector<const MergeObjectTemplate*> _free;
};

}  // namespace game
