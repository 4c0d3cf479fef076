#pragma once

#include <vector>

#include "merge/objects/QuestObjective.h"

namespace game {

/// Compares what quests ask for with the free things of the board. Each quest counts for itself: two may rely
/// on the same thing, but no thing counts twice for one.
class ObjectiveCounter {
 public:
    /// Sees what lies there now.
    void Look();
    /// Sets what each objective has. False when nothing is different from before.
    bool Count(std::vector<QuestObjective>& objectives) const;

 private:
    std::vector<const MergeObjectTemplate*> _free;  // keeps its memory, since it looks at every move
};

}  // namespace game
