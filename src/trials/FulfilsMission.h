#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

class CalendarMissionTaskEntry;

/// A button of a test scene that shows what the active mission step asks for, and gives the player just that.
class FulfilsMission : public Component {
 public:
    void Created() override;

 private:
    void Show();
    void Fulfil();

    Ref<CalendarMissionTaskEntry> _task;
    BOOST_DESCRIBE_CLASS(FulfilsMission, (Component), (), (), (_task))
};

}  // namespace game
