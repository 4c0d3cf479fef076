#include "trials/TrialEventService.h"

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "trials/TrialEvent.h"

namespace game {

REGISTER(TrialEventService);

/// Before anybody else can listen: they shall find it among the active ones.
void TrialEventService::Register() {
    OnEventStarted.Add(
        this, [this](IEvent& event) { _activeEvents.push_back(event.EventSettings().EventIdentifier); });
    OnEventEnded.Add(
        this, [this](IEvent& event) { std::erase(_activeEvents, event.EventSettings().EventIdentifier); });
    EventService::Register();
}

void TrialEventService::AllRegistered() {
    GetService<ProcessService>().OnTick.Add(this, &TrialEventService::Tick);
    for (TrialEvent* event : TrialEvents()) _events[event->Settings.EventIdentifier] = *event;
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
