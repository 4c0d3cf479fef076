#include "quests/park/StageQuests.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "quests/QuestService.h"
#include "story/StoryService.h"

namespace game {

REGISTER(StageQuests);

namespace {

Shared<QuestSeriesSaveData> SeriesOf(const BeautifyObjectVisualData& stage) {
    for (auto& series : GetService<QuestService>().ActiveQuestSeries())
        if (series->VisualData.Get() == &stage) return series;
    return nullptr;
}

Shared<QuestSaveData> NextOf(const QuestSeriesSaveData& series) {
    Shared<QuestSaveData> next;
    for (auto& quest : series.Quests) {
        if (quest->CurrentState != QuestState::Active) continue;
        if (quest->Submittable()) return quest;
        if (!next) next = quest;
    }
    return next;
}

}  // namespace

std::optional<StageQuest> StageQuests::QuestFor(const BeautifyObjectVisualData& stage) const {
    const auto series = SeriesOf(stage);
    const auto quest = series ? NextOf(*series) : nullptr;
    if (!quest) return std::nullopt;
    const auto done = std::count_if(series->Quests.begin(), series->Quests.end(),
                                    [](auto& other) { return other->CurrentState == QuestState::Finished; });
    StageQuest wish{.Objectives = quest->QuestObjectives,
                    .Rewards = quest->QuestRewards,
                    .Number = static_cast<std::int32_t>(done) + 1,
                    .Count = static_cast<std::int32_t>(series->Quests.size())};
    if (auto* provider = GetService<StoryService>().StoryCharacters().Find(quest->ProviderName)) {
        wish.ProviderName = (*provider)->ShownName();
        wish.ProviderSprite = (*provider)->CharacterSprite;
    }
    return wish;
}

bool StageQuests::HandIn(const BeautifyObjectVisualData& stage) {
    const auto series = SeriesOf(stage);
    const auto quest = series ? NextOf(*series) : nullptr;
    return quest && GetService<QuestService>().TryFinishQuest(quest);
}

}  // namespace game
