#include "quests/park/BeautifyHUDQuestSeriesViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "park/objects/BeautifyObject.h"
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

/// The popup has the camera go there.
void BeautifyHUDQuestSeriesViewModel::ShowStage() {
    auto& park = GetService<BeautifyService>();
    if (auto* object = park.FindObject(_series->BeautifyObject->Name()))
        park.OpenBeautifyUpgradePopup(*object->GetNextVisualBeautifyObjectVisual());
}

}  // namespace game
