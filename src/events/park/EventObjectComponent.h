#pragma once

#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "events/core/Event.h"

namespace game {

/// What stands in the park while an event runs, such as a booth. Its marker opens the event, and goes with
/// it.
class EventObjectComponent : public Component {
 public:
    void Setup(BaseEvent& event);

 private:
    Sprite _icon;  // on the marker
    Vector3 _displayOffset;
    BOOST_DESCRIBE_CLASS(EventObjectComponent, (Component), (), (), (_icon, _displayOffset))
};

}  // namespace game
