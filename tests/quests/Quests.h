#pragma once

#include "core/items/InventoryService.h"
#include "core/statistics/StatisticService.h"
#include "merge/StartedBoard.h"
#include "quests/QuestService.h"
#include "quests/special/SpecialQuestService.h"

/// An empty board, and the wishes of a new player.
struct Quests : StartedBoard {
    explicit Quests(std::string scene = "Practised") : StartedBoard(std::move(scene)) { TakeAllOff(); }

    static game::QuestService& Service() { return game::GetService<game::QuestService>(); }
    static game::SpecialQuestService& Special() { return game::GetService<game::SpecialQuestService>(); }
    static int Has(const std::string& item) {
        return game::GetService<game::InventoryService>().GetInventoryItemStackableAmount(item);
    }
    static void Count(const std::string& statistic, int amount) {
        game::GetService<game::StatisticService>().SetStatistic(statistic, amount);
    }
    /// "CoinQuest_Pre_1 plant_5 1/1", a line for each thing that is wished for.
    static std::string Wishes() {
        std::string wishes;
        for (auto& quest : Service().GetAllCurrentQuests()) {
            for (auto& objective : quest->QuestObjectives)
                wishes += quest->Identifier + " " + objective.NeededItemId + " " +
                          std::to_string(objective.ActualAmount) + "/" +
                          std::to_string(objective.NeededAmount) + "\n";
        }
        return wishes;
    }
    static engine::Shared<game::QuestSaveData> Find(const std::string& identifier) {
        for (auto& quest : Service().GetAllCurrentQuests())
            if (quest->Identifier == identifier) return quest;
        return nullptr;
    }
    static std::size_t CountGenerated() {
        std::size_t count = 0;
        for (auto& quest : Service().GetAllCurrentQuests())
            count += quest->Identifier.starts_with("CoinQuest-");
        return count;
    }
    /// Everybody's first wishes are fulfilled, and others are made up.
    void SkipFirstHour() {
        for (int i = 1; i <= 20; ++i) Count("PreCoin_CoinQuest_Pre_" + std::to_string(i), 1);
        for (auto quests = Service().GetAllCurrentQuests(); !quests.empty() && CountGenerated() == 0;
             quests = Service().GetAllCurrentQuests()) {
            for (auto& objective : quests[0]->QuestObjectives) Put(objective.NeededItemId, Free());
            ASSERT_TRUE(Service().TryFinishQuest(quests[0]));
        }
        game.Seconds(1.5);
    }
    static engine::Vector2Int Free() { return Board().Grid().FreeCells().at(0); }
};
