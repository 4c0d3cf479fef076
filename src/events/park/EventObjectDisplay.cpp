#include "events/park/EventObjectDisplay.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "events/core/IEventPopups.h"

namespace game {

REGISTER(EventObjectDisplay);

void EventObjectDisplay::Created() { _eventButton->OnClicked.Add(this, &EventObjectDisplay::OnClick); }

void EventObjectDisplay::Refresh() { _eventIcon->SetSprite(Data().Icon); }

/// Some events have nothing to open.
void EventObjectDisplay::OnClick() {
    if (auto* event = dynamic_cast<IEventPopups*>(Data().Event.Get())) event->OpenEventPopup();
}

}  // namespace game
