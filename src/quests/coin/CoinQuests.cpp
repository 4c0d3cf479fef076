#include "quests/coin/CoinQuests.h"

#include <algorithm>
#include <boost/uuid/random_generator.hpp>
#include <boost/uuid/uuid_io.hpp>

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "core/util/BrisvaneExtensions.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "merge/board/MergeGridService.h"
#include "park/service/BeautifyService.h"
#include "quests/coin/ChooseWishes.h"
#include "quests/coin/QuestCoinData.h"
#include "story/StoryService.h"

namespace game {
namespace {

void Add(QuestSave& save, QuestSaveData quest, std::int32_t coins, bool isGenerated) {
    quest.Type = QuestType::Coin;
    quest.CurrentState = QuestState::Active;
    const bool paysWorth = coins == 0 && quest.QuestRewards.empty();
    for (auto& objective : quest.QuestObjectives) {
        if (paysWorth) coins += objective.NeededItem->CoinQuestReward;
        GetService<MergeGridService>().SetSeen(*objective.NeededItem);
    }
    auto series = MakeShared<QuestSeriesSaveData>();
    series->Identifier = quest.Identifier;
    series->CurrentState = QuestState::Active;
    series->Reward = {"Coin", coins};
    series->StopLogging = isGenerated;
    series->Quests = {MakeShared<QuestSaveData>(std::move(quest))};
    save.CoinQuests[series->Identifier] = series;
}

template <class Property>
bool IsAnyQuest(const QuestSave& save, const Property& is) {
    return std::any_of(save.CoinQuests.begin(), save.CoinQuests.end(),
                       [&](auto& entry) { return is(*entry.second->Quests.at(0)); });
}

/// Of the kinds of wishes that are open, one that nobody has right now, or else any.
Shared<const QuestCoinData> ChooseData(const QuestSave& save) {
    auto open = App::Content().All<QuestCoinData>();
    std::erase_if(open, [](auto& data) {
        return !std::all_of(data->Conditions.begin(), data->Conditions.end(),
                            [](auto& condition) { return condition.IsMet(); });
    });
    auto unused = open;
    std::erase_if(unused, [&](auto& data) {
        return IsAnyQuest(save, [&](auto& quest) { return quest.CoinQuestId == data->Name(); });
    });
    if (!unused.empty()) return GetRandom(unused);
    return open.empty() ? nullptr : GetRandom(open);
}

/// Somebody who has come to the park already; rather one who has no wish yet.
std::string ChooseProvider(const QuestSave& save) {
    std::vector<std::string> there;
    for (auto& [name, character] : GetService<StoryService>().StoryCharacters())
        if (character->IsThere()) there.push_back(name);
    auto free = there;
    std::erase_if(free, [&](auto& name) {
        return IsAnyQuest(save, [&](auto& quest) { return quest.ProviderName == name; });
    });
    if (!free.empty()) return GetRandom(free);
    return there.empty() ? "" : GetRandom(there);
}

}  // namespace

void CoinQuests::Restore(QuestSave& save) {
    auto& lines = GetService<MergeGridService>().Lines();
    for (auto& [identifier, series] : Map(save.CoinQuests)) {
        bool isWhole = series && series->CurrentState == QuestState::Active && series->Quests.size() == 1 &&
                       series->Quests[0] && !series->Quests[0]->QuestObjectives.empty();
        if (isWhole) {
            for (auto& objective : series->Quests[0]->QuestObjectives) {
                objective.NeededAmount = 1;
                objective.NeededItem = lines.GetMergeObjectTemplate(objective.NeededItemId);
                isWhole = isWhole && objective.NeededItem;
            }
        }
        if (!isWhole) save.CoinQuests.Remove(identifier);
    }
}

std::vector<CoinQuests::Predefined> CoinQuests::AllPredefined() {
    std::vector<Predefined> all;
    for (auto& quest : App::Content().All<QuestCoinPredefinedData>())
        all.push_back({quest, "PreCoin_" + quest->Name()});
    return all;
}

bool CoinQuests::Renew(QuestSave& save, const Settings& settings, std::span<const Predefined> predefined) {
    const bool hasAdded = AddPredefined(save, predefined);
    return (IsTimeForNew(save, settings) && Generate(save)) || hasAdded;
}

bool CoinQuests::AddPredefined(QuestSave& save, std::span<const Predefined> predefined) {
    bool hasAdded = false;
    for (auto& [data, doneStatistic] : predefined) {
        const bool isDone = GetService<StatisticService>().Statistics().Contains(doneStatistic);
        if (isDone || save.CoinQuests.Contains(data->Name()) || !data->UnlockedBy.IsMet()) continue;
        QuestSaveData quest{.Identifier = data->Name(),
                            .ProviderName = data->QuestProviderName,
                            .QuestRewards = data->QuestRewards};
        for (auto& wish : data->QuestObjectives) quest.QuestObjectives.emplace_back(wish);
        Add(save, std::move(quest), data->Coins, false);
        hasAdded = true;
    }
    return hasAdded;
}

bool CoinQuests::IsTimeForNew(const QuestSave& save, const Settings& settings) {
    if (!settings.UnlockedBy.IsMet()) return false;
    const TimeSpan since = App::Clock().UtcNow() - save.CoinQuestDate;
    // Whoever has put the clock back doesn't wait until it has caught up.
    return since > TimeSpan::FromMinutes(settings.MinutesBetweenGeneration) || since < TimeSpan();
}

bool CoinQuests::Generate(QuestSave& save) {
    save.CoinQuestDate = App::Clock().UtcNow();
    const auto level = GetService<BeautifyService>().ActualBeautifyLevelData();
    bool hasAdded = false;
    for (auto missing = level->QuestMaximum - static_cast<std::int32_t>(save.CoinQuests.Count()); missing > 0;
         --missing) {
        auto data = ChooseData(save);
        auto wishes = data ? ChooseWishes(*data, save) : std::vector<Shared<const MergeObjectTemplate>>();
        std::string provider = ChooseProvider(save);
        if (wishes.empty() || provider.empty()) continue;
        QuestSaveData quest{.Identifier = "CoinQuest-" + to_string(boost::uuids::random_generator()()),
                            .CoinQuestId = data->Name(),
                            .ProviderName = provider};
        for (auto& wish : wishes) quest.QuestObjectives.emplace_back(wish);
        Add(save, std::move(quest), 0, true);
        hasAdded = true;
    }
    return hasAdded;
}

}  // namespace game
