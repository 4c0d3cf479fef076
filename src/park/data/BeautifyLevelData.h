#pragma once

#include <boost/describe/class.hpp>

#include "core/items/ItemId.h"

namespace game {

/// A level of the park, and what it takes to reach the next.
struct BeautifyLevelData {
    ItemId NeededItemIdentifier;
    std::int32_t NeededItemAmount = 0;
    std::int32_t QuestMaximum = 2;  // so many quests for coins run at once
    BOOST_DESCRIBE_CLASS(BeautifyLevelData, (), (NeededItemIdentifier, NeededItemAmount, QuestMaximum), (),
                         ())
};

}  // namespace game
