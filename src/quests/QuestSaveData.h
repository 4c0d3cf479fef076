#pragma once

#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"
#include "merge/objects/QuestObjective.h"
#include "park/data/BeautifyObjectData.h"
#include "quests/QuestType.h"

namespace game {

enum class QuestState : std::int32_t {
    Inactive = 0,
    Active = 1,
    Complete = 2,  // all of a park series is delivered, and its stage is being built
    Finished = 3,
};
BOOST_DESCRIBE_ENUM(QuestState, Inactive, Active, Complete, Finished)

/// Somebody's wish. Whoever shows it holds this very record.
struct QuestSaveData {
    std::string Identifier;
    QuestType Type = QuestType::Default;
    std::string CoinQuestId;   // of the `QuestCoinData` that a generated one comes from
    std::string ProviderName;  // of the character who asks
    std::vector<QuestObjective> QuestObjectives;
    QuestState CurrentState = QuestState::Inactive;
    std::vector<CountedItem> QuestRewards;  // besides the coins of its series
    BOOST_DESCRIBE_CLASS(QuestSaveData, (),
                         (Identifier, Type, CoinQuestId, ProviderName, QuestObjectives, CurrentState,
                          QuestRewards),
                         (), ())

    /// All that it asks for lies on the board.
    bool Submittable() const;
    /// The share of its objectives that are fulfilled, from 0 to 1.
    float FinishedInPercent() const;
};

/// Quests that belong together: those that pay for a stage of the park. One for coins is a series of its own.
struct QuestSeriesSaveData {
    std::string Identifier;
    QuestType Type = QuestType::Coin;
    std::vector<Shared<QuestSaveData>> Quests;
    QuestState CurrentState = QuestState::Inactive;
    CountedItem Reward;        // none for the park
    bool StopLogging = false;  // nobody counts its end
    BOOST_DESCRIBE_CLASS(QuestSeriesSaveData, (),
                         (Identifier, Type, Quests, CurrentState, Reward, StopLogging), (), ())

    /// What it pays for, not saved; none for coins.
    Shared<const BeautifyObjectData> BeautifyObject;
    Shared<const BeautifyObjectVisualData> VisualData;  // the stage

    /// All its quests are finished.
    bool Submittable() const;
};

/// Everything that saves know of quests.
struct QuestSave {
    Map<std::string, Shared<QuestSeriesSaveData>> CoinQuests, Quests;  // by their identifiers
    DateTime CoinQuestDate;                                            // when new ones were last made
    BOOST_DESCRIBE_CLASS(QuestSave, (), (CoinQuests, Quests, CoinQuestDate), (), ())
};

}  // namespace game
