#pragma once

#include <string>

#include "engine/base/Shared.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// So many things of the board, all of one kind, that somebody asks for.
struct QuestObjective {
    std::string NeededItemId;
    std::int32_t NeededAmount = 1;
    std::int32_t ActualAmount = 0;  // of those that lie there; never more than are needed
    BOOST_DESCRIBE_CLASS(QuestObjective, (), (NeededItemId, NeededAmount, ActualAmount), (), ())

    Shared<const MergeObjectTemplate> NeededItem;  // not saved; none when there is no such kind any more

    QuestObjective() = default;
    explicit QuestObjective(const Shared<const MergeObjectTemplate>& item, std::int32_t amount = 1)
        : NeededItemId(item->Identifier()), NeededAmount(amount), NeededItem(item) {}

    bool IsFulfilled() const { return ActualAmount >= NeededAmount; }
};

}  // namespace game
