#include "quests/QuestSaveData.h"

#include <algorithm>

#include "engine/describe/Register.h"

namespace game {

REGISTER(QuestSaveData);
REGISTER(QuestSeriesSaveData);

bool QuestSaveData::Submittable() const {
    return std::all_of(QuestObjectives.begin(), QuestObjectives.end(),
                       [](auto& objective) { return objective.IsFulfilled(); });
}

float QuestSaveData::FinishedInPercent() const {
    if (QuestObjectives.empty()) return 1;
    auto fulfilled = std::count_if(QuestObjectives.begin(), QuestObjectives.end(),
                                   [](auto& objective) { return objective.IsFulfilled(); });
    return static_cast<float>(fulfilled) / static_cast<float>(QuestObjectives.size());
}

bool QuestSeriesSaveData::Submittable() const {
    return std::all_of(Quests.begin(), Quests.end(),
                       [](auto& quest) { return quest->CurrentState == QuestState::Finished; });
}

}  // namespace game
