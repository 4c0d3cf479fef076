#include "quests/missions/CalendarMissionEntry.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "merge/hud/MergeGridHeaderWidget.h"
#include "merge/hud/MergeGridHUD.h"
#include "quests/missions/CalendarMissionService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(CalendarMissionEntry);

void CalendarMissionEntry::AllRegistered() {
    auto& missions = GetService<CalendarMissionService>();
    for (auto* change : {&missions.OnCalendarMissionReady, &missions.OnNewCalendarMissionStep})
        change->Add(this, [] { GetService<UIService>().Hud<MergeGridHUD>().HeaderWidget().NewRefresh(); });
}

std::vector<HeaderEntry> CalendarMissionEntry::HeaderEntries(SceneObject& row) {
    auto* step = GetService<CalendarMissionService>().GetActiveCalendarMissionStep();
    if (!step || !step->TasksFulfilled()) return {};
    if (!_card) _card = Instantiate(_cardTemplate, row);
    return {{.Place = HeaderPlace::Mission, .Object = _card, .WantsAttention = true, .Hint = _card}};
}

}  // namespace game
