#include "trials/TrialEventService.h"

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "trials/TrialEvent.h"

namespace game {

REGISTER(TrialEventService);

void TrialEventService::AllRegistered() {
    GetService<ProcessService>().OnTick.Add(this, &TrialEventService::Tick);
}

std::vector<TrialEvent*> TrialEventService::TrialEvents() const {
    return Object().AllInChildren<TrialEvent>();
}

void TrialEventService::Tick() {
    for (TrialEvent* event : TrialEvents()) {
        if (event->WakesUp()) OnEventCanStart.Raise(*event);
        if (event->MustEnd()) OnEventCanEnd.Raise(*event);
    }
}

void TrialEventService::SetIsAnyEventStartingOrEnding(bool is) {
    EventService::SetIsAnyEventStartingOrEnding(is);
    if (is) return;
    for (TrialEvent* event : TrialEvents()) {
        if (event->CanStart()) OnEventCanStart.Raise(*event);
        if (event->MustEnd()) OnEventCanEnd.Raise(*event);
    }
}

}  // namespace game
