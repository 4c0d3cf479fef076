#include "quests/park/BeautifyHUDQuestSeriesViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(BeautifyHUDQuestSeriesViewModel);

void BeautifyHUDQuestSeriesViewModel::Created() {
    Need<Button>().OnClicked.Add(this, &BeautifyHUDQuestSeriesViewModel::ShowStage);
}

void BeautifyHUDQuestSeriesViewModel::SetQuestSeriesSaveData(Shared<game::QuestSeriesSaveData> series) {
    _series = series;
    if (series->VisualData) _icon->SetSprite(series->VisualData->HUDSprite);
}

void BeautifyHUDQuestSeriesViewModel::ShowStage() {
    auto& park = GetService<BeautifyService>();
    if (auto* stage = park.ShowNextStage(_series->BeautifyObject->Name()))
        park.OpenBeautifyUpgradePopup(*stage);
}

}  // namespace game
