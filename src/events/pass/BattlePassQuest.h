#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/content/Asset.h"
#include "engine/paint/Picture.h"

namespace game {

/// New ones of the first two kinds come with each period, and can be done once. An endless one stays, and
/// begins anew whenever it is done.
enum class BattlePassQuestType { Normal, Special, Endless };
BOOST_DESCRIBE_ENUM(BattlePassQuestType, Normal, Special, Endless)

/// A small task of a pass: a statistic that rises by so much, from the moment at which the quest comes. Its
/// key is part of the text "KEY_Description", in which $amount$ says by how much.
struct BattlePassQuest : Asset {
    Sprite QuestIcon;
    std::string QuestStatisticName;
    std::int32_t QuestStatisticAmount = 0;
    std::int32_t QuestRewardAmount = 0;  // of what the pass counts in
    BattlePassQuestType QuestType = BattlePassQuestType::Normal;
    BOOST_DESCRIBE_CLASS(BattlePassQuest, (Asset),
                         (QuestIcon, QuestStatisticName, QuestStatisticAmount, QuestRewardAmount, QuestType),
                         (), ())
    static constexpr std::string_view Needed[] = {"QuestStatisticName", "QuestStatisticAmount",
                                                  "QuestRewardAmount"};

    /// What is to be done.
    std::string Description() const;

    void CheckContent() const;
};

}  // namespace game
