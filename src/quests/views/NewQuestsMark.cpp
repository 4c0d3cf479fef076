#include "quests/views/NewQuestsMark.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "quests/QuestService.h"

namespace game {

REGISTER(NewQuestsMark);

void NewQuestsMark::Created() { ServiceCore::Instance->WhenStarted(this, &NewQuestsMark::Listen); }

void NewQuestsMark::Listen() {
    auto& quests = GetService<QuestService>();
    const auto series = quests.ActiveQuestSeries();
    _exclamation->SetActive(std::any_of(series.begin(), series.end(),
                                        [](auto& each) { return each->CurrentState == QuestState::Active; }));
    quests.OnQuestSeriesStarted.Add(this, [this] { _exclamation->SetActive(true); });
    GameManager::Instance->OnChangeGameState.Add(this, [this](GameState state) {
        if (state == GameState::MergeGrid) _exclamation->SetActive(false);
    });
}

}  // namespace game
