#pragma once

#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "core/items/ItemType.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "merge/objects/MergeObjectTemplate.h"

namespace game {

/// Lines, and from which level to which things of them are asked for.
struct QuestTierSettings {
    std::vector<ItemType> MergeLineTypes;
    std::int32_t MinLevel = 1, MaxLevel = 1;
    BOOST_DESCRIBE_CLASS(QuestTierSettings, (), (MergeLineTypes, MinLevel, MaxLevel), (), ())
    static constexpr std::string_view Needed[] = {"MergeLineTypes"};

    void CheckContent() const;
};

/// A kind of wish from which quests for coins are made, again and again. Its key is its identifier.
struct QuestCoinData : Asset {
    std::vector<StatisticCondition> Conditions;  // all of them are met
    std::vector<game::QuestTierSettings> QuestTierSettings;
    std::int32_t AllowedMaxItems = 3;
    BOOST_DESCRIBE_CLASS(QuestCoinData, (Asset), (Conditions, QuestTierSettings, AllowedMaxItems), (), ())
    static constexpr std::string_view Needed[] = {"QuestTierSettings", "AllowedMaxItems"};
};

/// A quest for coins that every player gets once, as soon as its condition is met. Its key is its identifier.
struct QuestCoinPredefinedData : Asset {
    StatisticCondition UnlockedBy;
    std::string QuestProviderName;
    std::vector<Shared<const MergeObjectTemplate>> QuestObjectives;
    std::int32_t Coins = 0;                 // 0: what its things are worth, unless it pays something else
    std::vector<CountedItem> QuestRewards;  // besides
    BOOST_DESCRIBE_CLASS(QuestCoinPredefinedData, (Asset),
                         (UnlockedBy, QuestProviderName, QuestObjectives, Coins, QuestRewards), (), ())
    static constexpr std::string_view Needed[] = {"QuestObjectives"};

    void CheckContent() const;
};

}  // namespace game
