#include "runner/popups/PopupAlpacaRunEventStart.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"

namespace game {

REGISTER(PopupAlpacaRunEventStart);

void PopupAlpacaRunEventStart::Fill() {
    _words->SetText(Data().Event->LandscapeText("start"));
    _startButton->OnClicked.Add(this, &PopupAlpacaRunEventStart::Close);
    OnClose.Add(&*Data().Event, [event = Data().Event] {
        GetService<EventService>().StartEvent(event->EventSettings().Identifier());
    });
}

}  // namespace game
