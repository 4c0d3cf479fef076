#include "quests/park/ParkQuestButtons.h"

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "quests/park/BeautifyHUDQuestSeriesViewModel.h"
#include "quests/QuestService.h"
#include "quests/special/SpecialQuestService.h"
#include "quests/views/SpecialQuestStartViewModel.h"

namespace game {

REGISTER(ParkQuestButtons);

namespace {

/// Of this place. What all has been delivered for is shown by the marker above it.
std::vector<Shared<QuestSeriesSaveData>> SeriesToShow() {
    auto series = GetService<QuestService>().ActiveQuestSeries();
    std::erase_if(series, [](auto& each) {
        return each->Type != QuestType::Beautify || each->CurrentState != QuestState::Active ||
               !each->VisualData->ShowInHUD ||
               !GetService<BeautifyService>().FindObject(each->BeautifyObject->Name());
    });
    return series;
}

}  // namespace

void ParkQuestButtons::Created() { ServiceCore::Instance->WhenStarted(this, &ParkQuestButtons::Listen); }

void ParkQuestButtons::Listen() {
    GetService<QuestService>().OnActiveQuestsUpdated.Add(this, &ParkQuestButtons::Refresh);
    GetService<BeautifyService>().OnBiomeObjectsLoaded.Add(this, &ParkQuestButtons::Refresh);
    GetService<SpecialQuestService>().OnQuestUnlocked.Add(this, &ParkQuestButtons::RefreshOffer);
    Refresh();
}

void ParkQuestButtons::Refresh() {
    auto series = SeriesToShow();
    std::erase_if(_buttons, [&](auto& button) {
        if (std::erase(series, button->QuestSeriesSaveData()) > 0) return false;
        button->Object().Destroy();
        return true;
    });
    for (auto& each : series) {
        auto& button = Instantiate(_beautifyQuestSeriesViewModelPrefab, Object());
        button.SetQuestSeriesSaveData(each);
        _buttons.emplace_back(button);
    }
    RefreshOffer();
}

void ParkQuestButtons::RefreshOffer() {
    SpecialQuestStartViewModel::Update(_offer, _specialQuestStartViewModelPrefab, Object());
}

}  // namespace game
