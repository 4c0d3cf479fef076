#include "quests/park/ParkQuests.h"

#include "core/analytics/TrackEvent.h"
#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "merge/board/MergeGridService.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "quests/park/MakeSeries.h"
#include "quests/QuestService.h"

namespace game {

void ParkQuests::Restore() {
    const auto loaded = std::exchange(_save.Quests, {});
    for (auto& [identifier, object] : GetService<BeautifyService>().BeautifyObjectData()) {
        for (auto& stage : object->BeautifyObjectVisualData) {
            auto series = MakeSeries(object, stage, loaded);
            if (series) _save.Quests[series->Identifier] = series;
        }
    }
}

void ParkQuests::CatchUp() {
    for (auto& [identifier, series] : Map(_save.Quests)) {
        auto stage = GetService<BeautifyService>().StateOf(*series->BeautifyObject, *series->VisualData);
        if (series->CurrentState == QuestState::Active) Continue(*series);
        if (series->CurrentState == QuestState::Inactive && stage == BeautifyState::Unlocked) Begin(*series);
    }
    PayAll();
}

void ParkQuests::StageChanged(const BeautifyObjectVisual& stage, BeautifyState state) {
    for (auto& [identifier, series] : Map(_save.Quests)) {
        if (series->VisualData != stage.BeautifyObjectVisualData()) continue;
        const QuestState before = series->CurrentState;
        if (state == BeautifyState::Unlocked && before == QuestState::Inactive) Begin(*series);
        if (state == BeautifyState::Finished && before == QuestState::Complete) Finish(*series);
        if (series->CurrentState != before) _quests.UpdateQuests();
    }
}

void ParkQuests::QuestDelivered(const QuestSaveData& quest) {
    for (auto& [identifier, series] : Map(_save.Quests))
        for (auto& other : series->Quests)
            if (other.Get() == &quest) return Continue(*series);
}

void ParkQuests::Begin(QuestSeriesSaveData& series) {
    for (auto& quest : series.Quests)
        for (auto& objective : quest->QuestObjectives)
            GetService<MergeGridService>().SetSeen(*objective.NeededItem);
    series.CurrentState = QuestState::Active;
    _quests.OnQuestSeriesStarted.Raise(series);
    Continue(series);
}

void ParkQuests::Continue(QuestSeriesSaveData& series) {
    if (series.Submittable()) return Complete(series);
    int running = 0;
    for (auto& quest : series.Quests) {
        if (quest->CurrentState == QuestState::Finished) continue;
        if (running++ == 2) break;
        quest->CurrentState = QuestState::Active;
    }
}

void ParkQuests::Complete(QuestSeriesSaveData& series) {
    series.CurrentState = QuestState::Complete;
    GetService<StatisticService>().IncreaseStatistic("f_" + series.Identifier, 1);
    TrackEvent("f_" + series.Identifier);
    _quests.OnQuestSeriesFinished.Raise(series.Identifier);
    Pay(series);
}

void ParkQuests::PayAll() {
    for (auto& [identifier, series] : Map(_save.Quests))
        if (series->CurrentState == QuestState::Complete) Pay(*series);
}

/// Refused while something else is being built; then the end of that calls again.
void ParkQuests::Pay(const QuestSeriesSaveData& series) {
    const bool isSeen = GameManager::Instance->GameState() == GameState::Beautify;
    GetService<BeautifyService>().UpgradeByQuests(series.BeautifyObject->Name(), series.VisualData->Level,
                                                  isSeen);
}

void ParkQuests::Finish(QuestSeriesSaveData& series) {
    series.CurrentState = QuestState::Finished;
    _quests.OnQuestSeriesFinished.Raise(series.Identifier);
}

}  // namespace game
