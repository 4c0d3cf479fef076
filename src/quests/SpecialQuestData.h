#pragma once

#include <boost/describe/class.hpp>
#include <vector>

#include "core/items/CountedItem.h"

namespace game {

/// A special quest as its authors made it.
struct SpecialQuestData {
    std::vector<BeautifyItem> RewardItems;
    bool AutoCreditRewardItems = false;  // the quest itself gives them, so nobody else may
    BOOST_DESCRIBE_CLASS(SpecialQuestData, (), (RewardItems, AutoCreditRewardItems), (), ())
};

}  // namespace game
