#include "quests/missions/CalendarMissionButton.h"

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "park/hud/BeautifyHUD.h"
#include "park/service/BeautifyService.h"
#include "quests/missions/CalendarMissionService.h"
#include "quests/missions/PopupCalendarMission.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(CalendarMissionButton);

void CalendarMissionButton::Created() {
    Need<Button>().OnClicked.Add(this, [] {
        if (GetService<BeautifyService>().IsOnScreen() && IsParkBusy()) return;
        GetService<PopupService>().OpenPopup<PopupCalendarMission>({}, PopupLayer::Shop);
    });
    GetService<CalendarMissionService>().OnNewCalendarMissionStep.Add(this,
                                                                      &CalendarMissionButton::ShowCharacter);
    ServiceCore::Instance->WhenStarted(this, &CalendarMissionButton::ShowCharacter);
}

void CalendarMissionButton::ShowCharacter() {
    auto& step = GetService<CalendarMissionService>().SpokenStep();
    _character->SetSprite(step.CalendarMissionCharacter->CharacterSprite);
}

}  // namespace game
