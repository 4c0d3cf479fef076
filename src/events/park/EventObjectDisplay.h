#pragma once

#include "engine/paint/Picture.h"
#include "events/core/Event.h"
#include "ui/display/Display.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

struct EventObjectDisplayData {
    Ref<BaseEvent> Event;
    Sprite Icon;
};

/// The marker above an event's object in the park. What a tap opens is up to the event.
class EventObjectDisplay : public Display<EventObjectDisplayData> {
 public:
    void Created() override;

 private:
    void Refresh() override;
    void OnClick();

    Ref<Image> _eventIcon;
    Ref<Button> _eventButton;
    BOOST_DESCRIBE_CLASS(EventObjectDisplay, (BaseDisplay), (), (), (_eventIcon, _eventButton))
};

}  // namespace game
