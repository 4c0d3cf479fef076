#include "quests/QuestService.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/process/ProcessService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Log.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "merge/board/MergeGridService.h"
#include "park/service/BeautifyService.h"
#include "quests/coin/QuestRewardEventAdditionalSettings.h"
#include "quests/special/SpecialQuestService.h"

namespace game {

REGISTER(QuestService);

namespace {

bool IsActive(const QuestSeriesSaveData& series) {
    return series.CurrentState == QuestState::Active || series.CurrentState == QuestState::Complete;
}

}  // namespace

void QuestService::AllRegistered() {
    auto& saves = GetService<SaveService>();
    saves.Keep(this, "QuestServiceSaveData", &QuestService::_questSave);
    saves.OnSaveDataReady.Add(this, [this] { CoinQuests::Restore(_questSave); });
    GetService<MergeGridService>().OnMergeGridUpdated.Add(this, [this] {
        if (CountObjectives()) ActiveQuestsUpdated();
    });
}

Routine QuestService::Load() {
    Park().Restore();
    co_return;
}

void QuestService::AllInitialized() {
    auto& park = GetService<BeautifyService>();
    park.OnBeautifyObjectVisualChanged.Add(
        this, [this](auto& stage, BeautifyState state) { Park().StageChanged(stage, state); });
    park.OnBeautifyingEnded.Add(this, [this] { Park().PayAll(); });
    park.OnBiomeObjectsLoaded.Add(this, [this] { Park().CatchUp(); });
    Park().CatchUp();
    auto& specialQuests = GetService<SpecialQuestService>();
    specialQuests.OnQuestStarted.Add(this, &QuestService::UpdateQuests);
    specialQuests.OnQuestFinished.Add(this, &QuestService::ActiveQuestsUpdated);
    _predefined = CoinQuests::AllPredefined();
    // What opens new quests is counted all over the game; within a second somebody has a new wish.
    GetService<ProcessService>().OnTick.Add(this, &QuestService::Renew);
    Renew();
    UpdateQuests();
}

void QuestService::Renew() {
    if (CoinQuests::Renew(_questSave, _coinQuests, _predefined)) UpdateQuests();
}

void QuestService::UpdateQuests() {
    CountObjectives();
    ActiveQuestsUpdated();
}

std::vector<Shared<QuestSeriesSaveData>> QuestService::ActiveQuestSeries() const {
    std::vector<Shared<QuestSeriesSaveData>> active;
    for (auto* all : {&_questSave.Quests, &_questSave.CoinQuests}) {
        for (auto& [identifier, series] : *all)
            if (IsActive(*series)) active.push_back(series);
    }
    return active;
}

/// Without a copy, so nothing may begin or end meanwhile.
template <class Visit>
void QuestService::VisitCurrentQuests(const Visit& visit) const {
    for (auto* all : {&_questSave.Quests, &_questSave.CoinQuests}) {
        for (auto& [identifier, series] : *all) {
            if (!IsActive(*series)) continue;
            for (auto& quest : series->Quests)
                if (quest->CurrentState == QuestState::Active) visit(quest);
        }
    }
    auto& special = GetService<SpecialQuestService>().ActiveQuest();
    if (special && special->CurrentState == QuestState::Active) visit(special);
}

std::vector<Shared<QuestSaveData>> QuestService::GetAllCurrentQuests() const {
    std::vector<Shared<QuestSaveData>> active;
    VisitCurrentQuests([&](auto& quest) { active.push_back(quest); });
    return active;
}

std::int32_t QuestService::GetCoinQuestReward(const QuestSaveData& quest) const {
    auto* series = _questSave.CoinQuests.Find(quest.Identifier);
    return series ? (*series)->Reward.ItemAmount : 0;
}

std::vector<CountedItem> QuestService::RewardsFor(const QuestSaveData& quest) const {
    std::vector<CountedItem> rewards = quest.QuestRewards;
    if (!_questSave.CoinQuests.Contains(quest.Identifier)) return rewards;
    const std::int32_t coins = GetCoinQuestReward(quest);
    if (coins > 0) rewards.insert(rewards.begin(), {"Coin", coins});
    for (auto& reward : EventRewardsFor(coins)) rewards.push_back(reward);
    return rewards;
}

/// False when all is as before.
bool QuestService::CountObjectives() {
    _counter.Look();
    bool hasChanged = false;
    VisitCurrentQuests([&](auto& quest) { hasChanged |= _counter.Count(quest->QuestObjectives); });
    return hasChanged;
}

void QuestService::ActiveQuestsUpdated() {
    _demands.clear();
    VisitCurrentQuests([&](auto& quest) {
        const Demand demand = quest->Submittable() ? Demand::Ready : Demand::Wanted;
        for (auto& objective : quest->QuestObjectives)
            _demands.emplace_back(objective.NeededItem.Get(), demand);
    });
    OnNeedsUpdated.Raise();
    OnActiveQuestsUpdated.Raise();
}

Demand QuestService::DemandFor(const MergeObjectTemplate& kind) const {
    Demand demand = Demand::None;
    for (auto& [wanted, wish] : _demands)
        if (wanted == &kind) demand = std::max(demand, wish);
    return demand;
}

bool QuestService::TryFinishQuest(Shared<QuestSaveData> quest) {
    if (quest->CurrentState != QuestState::Active) {
        Log::Warning("[Quest] quest ", quest->Identifier, " could not be finished, state is ",
                     NameOf(quest->CurrentState));
        return false;
    }
    // Beforehand, so that it keeps its ticks when the board reports that the things have gone.
    quest->CurrentState = QuestState::Finished;
    const bool isForPark = quest->Type == QuestType::Beautify;
    if (!GetService<MergeGridService>().TrySubmitObjectsForQuest(quest->QuestObjectives, RewardsFor(*quest),
                                                                 isForPark)) {
        quest->CurrentState = QuestState::Active;
        Log::Warning("[Quest] quest ", quest->Identifier,
                     " could not be finished, quest objectives are not finished yet");
        return false;
    }
    if (quest->Type == QuestType::Coin) FinishCoinQuest(*quest);
    if (isForPark) Park().QuestDelivered(*quest);
    OnQuestFinished.Raise(quest->Identifier);
    UpdateQuests();
    Renew();
    return true;
}

void QuestService::FinishCoinQuest(const QuestSaveData& quest) {
    auto* found = _questSave.CoinQuests.Find(quest.Identifier);
    if (!found) return;
    const Shared<QuestSeriesSaveData> series = *found;
    series->CurrentState = QuestState::Finished;
    // Counted while it is still listed, or it would come again at once.
    const std::string& identifier = series->Identifier;
    if (!series->StopLogging) GetService<StatisticService>().IncreaseStatistic("PreCoin_" + identifier, 1);
    if (identifier == "CoinQuest_Pre_1" || identifier == "CoinQuest_Pre_2")
        TrackEvent("PreCoin_" + identifier);
    _questSave.CoinQuests.Remove(identifier);
}

}  // namespace game
