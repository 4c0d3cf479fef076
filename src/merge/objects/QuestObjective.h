#pragma once

#include "engine/base/Signal.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// So many things of the board, all of one kind, that somebody asks for.
struct QuestObjective {
    Shared<const MergeObjectTemplate> NeededItem;
    std::int32_t NeededAmount = 1;
    std::int32_t ActualAmount = 0;  // of those that lie there; never more than are needed
    BOOST_DESCRIBE_CLASS(QuestObjective, (), (NeededItem, NeededAmount, ActualAmount), (), ())

    Signal<> OnObjectiveUpdated;

    void UpdateActualAmount(std::int32_t amount) {
        ActualAmount = amount;
        OnObjectiveUpdated.Raise();
    }
};

}  // namespace game
