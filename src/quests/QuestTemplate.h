#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>
#include <vector>

#include "core/items/ItemId.h"
#include "quests/QuestType.h"

namespace game {

/// So many of an inventory item, for a finished quest.
struct QuestReward {
    ItemId Identifier;
    std::int32_t Amount = 0;
    BOOST_DESCRIBE_CLASS(QuestReward, (), (Identifier, Amount), (), ())
};

/// A quest as its authors made it.
struct QuestTemplate {
    std::string Identifier;
    QuestType Type = QuestType::Default;
    std::vector<QuestReward> QuestRewards;
    BOOST_DESCRIBE_CLASS(QuestTemplate, (), (Identifier, Type, QuestRewards), (), ())
};

}  // namespace game
