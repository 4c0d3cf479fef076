#include "quests/park/MakeSeries.h"

#include "core/services/GetService.h"
#include "merge/board/MergeGridService.h"
#include "park/service/BeautifyService.h"

namespace game {
namespace {

Shared<QuestSaveData> MakeQuest(std::string identifier, const BeautifyCosts& costs) {
    auto quest = MakeShared<QuestSaveData>();
    quest->Identifier = std::move(identifier);
    quest->Type = QuestType::Beautify;
    quest->ProviderName = costs.CharacterName;
    quest->QuestRewards = costs.QuestRewards;
    for (auto& cost : costs.BeautifySubCosts) {
        auto thing = GetService<MergeGridService>().Lines().GetMergeObjectTemplate(cost.ItemIdentifier);
        if (!thing) return nullptr;
        quest->QuestObjectives.emplace_back(thing, cost.ItemAmount);
    }
    return quest;
}

QuestState LoadedState(const QuestSeriesSaveData& series, const std::string& quest) {
    for (auto& loaded : series.Quests)
        if (loaded && loaded->Identifier == quest) return loaded->CurrentState;
    return QuestState::Inactive;
}

/// The stage knows best: it may have been paid for in another way, or stand at its beginning again.
void Resume(QuestSeriesSaveData& series, const QuestSeriesSaveData* loaded, BeautifyState stage) {
    const QuestState before = loaded ? loaded->CurrentState : QuestState::Inactive;
    const bool isPaid = stage == BeautifyState::Upgraded || stage == BeautifyState::Finished;
    if (isPaid || before == QuestState::Complete) {
        series.CurrentState = stage == BeautifyState::Finished ? QuestState::Finished : QuestState::Complete;
        for (auto& quest : series.Quests) quest->CurrentState = QuestState::Finished;
        return;
    }
    if (!loaded || before == QuestState::Finished) return;
    const bool isOpen = stage == BeautifyState::Unlocked;
    if (isOpen) series.CurrentState = before;
    for (auto& quest : series.Quests) {
        quest->CurrentState = LoadedState(*loaded, quest->Identifier);
        if (quest->CurrentState == QuestState::Finished) continue;
        // What has opened while the player was away comes all at once.
        if (isOpen && before == QuestState::Inactive) quest->CurrentState = QuestState::Active;
        if (!isOpen) quest->CurrentState = QuestState::Inactive;
    }
}

}  // namespace

Shared<QuestSeriesSaveData> MakeSeries(const Shared<const BeautifyObjectData>& object,
                                       const Shared<const BeautifyObjectVisualData>& stage,
                                       const Map<std::string, Shared<QuestSeriesSaveData>>& loaded) {
    if (stage->BeautifyCosts.empty()) return nullptr;
    const std::string name = object->Name() + "_" + std::to_string(stage->Level);
    auto series = MakeShared<QuestSeriesSaveData>();
    series->Identifier = "qs_" + name;
    series->Type = QuestType::Beautify;
    series->BeautifyObject = object;
    series->VisualData = stage;
    for (auto& costs : stage->BeautifyCosts) {
        const std::string number = std::to_string(series->Quests.size() + 1);
        auto quest = MakeQuest("q_" + name + "_" + number, costs);
        if (!quest) return nullptr;
        series->Quests.push_back(quest);
    }
    auto* before = loaded.Find(series->Identifier);
    Resume(*series, before ? before->Get() : nullptr, GetService<BeautifyService>().StateOf(*object, *stage));
    return series;
}

}  // namespace game
