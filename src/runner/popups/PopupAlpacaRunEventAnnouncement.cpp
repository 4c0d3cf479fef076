#include "runner/popups/PopupAlpacaRunEventAnnouncement.h"

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"

namespace game {

REGISTER(PopupAlpacaRunEventAnnouncement);

void PopupAlpacaRunEventAnnouncement::Fill() {
    _words->SetText(TheRace().LandscapeText("soon"));
    _continueButton->OnClicked.Add(this, &PopupAlpacaRunEventAnnouncement::Close);
    GetService<ProcessService>().OnTick.Add(this, &PopupAlpacaRunEventAnnouncement::RefreshTimer);
    RefreshTimer();
}

void PopupAlpacaRunEventAnnouncement::RefreshTimer() {
    _timer->SetText(CountdownTo(Data().AnnouncementData.AnnouncementEndDateTime));
}

}  // namespace game
