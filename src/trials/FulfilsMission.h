#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

class CalendarMissionTaskEntry;
struct CalendarMissionStepData;

/// A button of a test scene that shows what the active mission step asks for, and gives the player just that.
/// What is to be built takes a tap for each stage, and one for the way there.
class FulfilsMission : public Component {
 public:
    void Created() override;

 private:
    void Show();
    void Fulfil();
    void BuildNext(const CalendarMissionStepData& step);

    Ref<CalendarMissionTaskEntry> _task;
    BOOST_DESCRIBE_CLASS(FulfilsMission, (Component), (), (), (_task))
};

}  // namespace game
