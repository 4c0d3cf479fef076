#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "core/statistics/StatisticCondition.h"
#include "quests/coin/QuestCoinData.h"
#include "quests/QuestSaveData.h"

namespace game {

/// Makes the quests that pay coins, in the quests' record. Some come once in a player's life, as soon as
/// their condition is met. Others are made up by chance, after each interval as many as are missing: the
/// park's level says how many run at once, and nobody asks twice while others have no wish. Owned by
/// `QuestService`.
class CoinQuests {
 public:
    struct Settings {
        std::int32_t MinutesBetweenGeneration = 60;
        StatisticCondition UnlockedBy;  // of those that are made up
        BOOST_DESCRIBE_CLASS(Settings, (), (MinutesBetweenGeneration, UnlockedBy), (), ())
    };

    /// One that comes once, and the statistic that says that it has been.
    struct Predefined {
        Shared<const QuestCoinPredefinedData> Quest;
        std::string DoneStatistic;
    };
    static std::vector<Predefined> AllPredefined();

    /// Finds the things again that a loaded record names. Quests that ask for what there is no more make
    /// room.
    static void Restore(QuestSave& save);
    /// Adds what is due. False when nothing is, as in nearly every second; that takes no memory.
    static bool Renew(QuestSave& save, const Settings& settings, std::span<const Predefined> predefined);

 private:
    static bool AddPredefined(QuestSave& save, std::span<const Predefined> predefined);
    static bool IsTimeForNew(const QuestSave& save, const Settings& settings);
    static bool Generate(QuestSave& save);
};

}  // namespace game
