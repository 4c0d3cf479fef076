#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

struct CalendarMissionStepTask;

/// A task in a list of them, with a tick once it is fulfilled.
class CalendarMissionTaskEntry : public Component {
 public:
    void Setup(const CalendarMissionStepTask& task, const std::string& description);

 private:
    Ref<Text> _taskDescriptionText;
    Ref<SceneObject> _taskFulfilledArrow;
    BOOST_DESCRIBE_CLASS(CalendarMissionTaskEntry, (Component), (), (),
                         (_taskDescriptionText, _taskFulfilledArrow))
};

}  // namespace game
