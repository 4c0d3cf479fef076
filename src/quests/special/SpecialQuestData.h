#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "merge/objects/MergeObjectTemplate.h"
#include "story/StoryCharacter.h"

namespace game {

/// So many things of the board, all of one kind.
struct NeededThings {
    Shared<const MergeObjectTemplate> Kind;
    std::int32_t Amount = 1;
    BOOST_DESCRIBE_CLASS(NeededThings, (), (Kind, Amount), (), ())
    static constexpr std::string_view Needed[] = {"Amount"};
};

/// A quest that comes once and brings something found nowhere else. Its key is its identifier.
struct SpecialQuestData : Asset {
    Shared<const StoryCharacter> QuestCharacter;  // who asks
    StatisticCondition StartCondition;            // offered from then on; without it, at once
    std::vector<NeededThings> NeededItems;
    std::vector<BeautifyItem> StartReward, RewardItems;
    bool AutoCreditRewardItems = false;  // the quest itself gives them, so nobody else may
    /// Lines that are out of play once it is solved. Nothing that stays may give them.
    std::vector<ItemType> RemoveAfterFinish;
    BOOST_DESCRIBE_CLASS(SpecialQuestData, (Asset),
                         (QuestCharacter, StartCondition, NeededItems, StartReward, RewardItems,
                          AutoCreditRewardItems, RemoveAfterFinish),
                         (), ())
    static constexpr std::string_view Needed[] = {"NeededItems"};

    void CheckContent() const;
};

}  // namespace game
