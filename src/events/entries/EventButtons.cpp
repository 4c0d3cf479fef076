#include "events/entries/EventButtons.h"

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "events/core/EventService.h"

namespace game {

REGISTER(EventButtons);

void EventButtons::Created() {
    auto& events = GetService<EventService>();
    for (auto* change : {&events.OnEventStarted, &events.OnEventCanEnd, &events.OnEventEnded})
        change->Add(this, &EventButtons::Refresh);
    ServiceCore::Instance->WhenStarted(this, &EventButtons::Refresh);
}

void EventButtons::Refresh() {
    auto& events = GetService<EventService>();
    for (auto& [identifier, event] : events.Events()) {
        auto& button = _buttons[identifier];
        if (!event->ParkButton) continue;
        if (!event->ShowsParkButton()) {
            if (button) button->Object().Destroy();
            button = nullptr;
            continue;
        }
        if (!button) button = Instantiate(event->ParkButton, Object());
        button->Setup(*event);
    }
}

}  // namespace game
