#include "quests/views/ParkQuestMark.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "quests/QuestService.h"

namespace game {

REGISTER(ParkQuestMark);

void ParkQuestMark::Created() {
    GetService<QuestService>().OnActiveQuestsUpdated.Add(this, &ParkQuestMark::Refresh);
    Refresh();
}

void ParkQuestMark::Refresh() {
    const auto series = GetService<QuestService>().ActiveQuestSeries();
    _exclamation->SetActive(std::any_of(series.begin(), series.end(), [](auto& each) {
        return each->Type == QuestType::Beautify && each->CurrentState == QuestState::Complete;
    }));
}

}  // namespace game
