#pragma once

#include "engine/base/Map.h"
#include "engine/scene/Component.h"
#include "events/core/EventEntry.h"

namespace game {

/// Keeps the buttons of events in the column beside the park, mostly as long as they run.
class EventButtons : public Component {
 public:
    void Created() override;

 private:
    void Refresh();

    BOOST_DESCRIBE_CLASS(EventButtons, (Component), (), (), ())

    Map<std::string, Ref<BaseEventEntry>> _buttons;
};

}  // namespace game
