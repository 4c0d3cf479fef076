#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

struct CalendarMissionStepTask;

/// A task with a picture, and a tick once it is fulfilled.
class CalendarMissionTaskEntry : public Component {
 public:
    void Setup(const CalendarMissionStepTask& task, const std::string& description, const Sprite& picture);

 private:
    Ref<Text> _taskDescriptionText;
    Ref<Image> _taskPicture;
    Ref<SceneObject> _taskFulfilledArrow;
    BOOST_DESCRIBE_CLASS(CalendarMissionTaskEntry, (Component), (), (),
                         (_taskDescriptionText, _taskPicture, _taskFulfilledArrow))
};

}  // namespace game
