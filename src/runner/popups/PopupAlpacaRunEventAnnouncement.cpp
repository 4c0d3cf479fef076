#include "runner/popups/PopupAlpacaRunEventAnnouncement.h"

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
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

/// It stays open when the race's day has come, but there is nothing to wait for any more.
void PopupAlpacaRunEventAnnouncement::RefreshTimer() {
    const DateTime start = Data().AnnouncementData.AnnouncementEndDateTime;
    _timer->SetText(App::Clock().UtcNow() < start ? CountdownTo(start) : "");
}

}  // namespace game
