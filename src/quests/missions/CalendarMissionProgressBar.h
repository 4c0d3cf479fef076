#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

struct CalendarMissionStepData;

/// One step in the bar of a mission: done, active or ahead, and above it the reward that it leads to.
class CalendarMissionProgressBarStep : public Component {
 public:
    void Show(const CalendarMissionStepData& step, bool isDone, bool isActive);

 private:
    Ref<SceneObject> _done, _active, _reward;
    Ref<Image> _rewardPicture;
    BOOST_DESCRIBE_CLASS(CalendarMissionProgressBarStep, (Component), (), (),
                         (_done, _active, _reward, _rewardPicture))
};

/// How far the player has come in a mission, step by step, and what is still to be won.
class CalendarMissionProgressBar : public Component {
 public:
    void Setup(const std::string& mission, const std::vector<CalendarMissionStepData>& steps,
               std::int32_t activeStep);

 private:
    Ref<Text> _calendar;  // the mission's number
    Ref<SceneObject> _steps;
    Template<CalendarMissionProgressBarStep> _stepTemplate;
    BOOST_DESCRIBE_CLASS(CalendarMissionProgressBar, (Component), (), (), (_calendar, _steps, _stepTemplate))
};

}  // namespace game
