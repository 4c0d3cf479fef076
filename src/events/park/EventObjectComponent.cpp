#include "events/park/EventObjectComponent.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "events/park/EventObjectDisplay.h"
#include "ui/display/DisplayService.h"

namespace game {

REGISTER(EventObjectComponent);

void EventObjectComponent::Setup(BaseEvent& event) {
    GetService<DisplayService>().InitDisplay<EventObjectDisplay>(
        {.DisplayTarget = Object(), .GoesWithTarget = true, .DisplayOffset = _displayOffset},
        {.Event = event, .Icon = _icon});
}

}  // namespace game
