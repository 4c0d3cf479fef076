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
    for (auto* change : {&events.OnEventStarted, &events.OnEventEnded})
        change->Add(this, &EventButtons::Refresh);
    ServiceCore::Instance->WhenStarted(this, &EventButtons::Refresh);
}

void EventButtons::Refresh() {
    auto& events = GetService<EventService>();
    for (auto& [identifier, event] : events.Events()) {
        auto& button = _buttons[identifier];
        if (!events.IsActive(*event)) {
            if (button) button->Object().Destroy();
            button = nullptr;
        } else if (!button && event->ParkButton) {
            button = Instantiate(event->ParkButton, Object());
            button->Setup(*event);
        }
    }
}

}  // namespace game
