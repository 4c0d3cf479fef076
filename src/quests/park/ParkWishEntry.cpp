#include "quests/park/ParkWishEntry.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "quests/park/BeautifyQuestSeriesFinishableViewModel.h"
#include "quests/QuestService.h"

namespace game {

REGISTER(ParkWishEntry);

Shared<QuestSeriesSaveData> ParkWishEntry::FindReady() {
    auto canDeliver = [](auto& quest) {
        return quest->CurrentState == QuestState::Active && quest->Submittable();
    };
    for (auto& series : GetService<QuestService>().ActiveQuestSeries())
        if (series->BeautifyObject && std::ranges::any_of(series->Quests, canDeliver)) return series;
    return nullptr;
}

/// `QuestEntries` has the row refreshed whenever a quest changes.
std::vector<HeaderEntry> ParkWishEntry::HeaderEntries(SceneObject& row) {
    const auto series = FindReady();
    if (!series) return {};
    if (!_card) _card = Instantiate(_cardTemplate, row);
    _card->SetData(series);
    return {{.Place = HeaderPlace::Mission,
             .Object = _card->Object(),
             .WantsAttention = true,
             .Hint = _card->Object()}};
}

}  // namespace game
