#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/content/Asset.h"
#include "engine/paint/Picture.h"
#include "events/core/EventCount.h"

namespace game {

/// New ones of the first two kinds come with each period, and can be done once. An endless one stays, and
/// begins anew whenever it is done.
enum class BattlePassQuestType { Normal, Special, Endless };
BOOST_DESCRIBE_ENUM(BattlePassQuestType, Normal, Special, Endless)

/// A small task of a pass: something that is counted so often. Its key is part of the text
/// "KEY_Description", in which $amount$ says how often. The count begins with the quest, so only quests of
/// which a player never has two at once may share one.
struct BattlePassQuest : Asset {
    Sprite QuestIcon;
    EventCount QuestStatisticName;
    std::int32_t QuestStatisticAmount = 0;
    std::int32_t QuestRewardAmount = 0;  // of what the pass counts in
    BattlePassQuestType QuestType = BattlePassQuestType::Normal;
    BOOST_DESCRIBE_CLASS(BattlePassQuest, (Asset),
                         (QuestIcon, QuestStatisticName, QuestStatisticAmount, QuestRewardAmount, QuestType),
                         (), ())

    /// What is to be done.
    std::string Description() const;

    void CheckContent() const;
};

}  // namespace game
