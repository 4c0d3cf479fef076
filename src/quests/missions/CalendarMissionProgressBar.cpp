#include "quests/missions/CalendarMissionProgressBar.h"

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "quests/missions/CalendarMissionData.h"

namespace game {

REGISTER(CalendarMissionProgressBar);
REGISTER(CalendarMissionProgressBarStep);

void CalendarMissionProgressBarStep::Show(const CalendarMissionStepData& step, bool isDone, bool isActive) {
    _done->SetActive(isDone);
    _active->SetActive(isActive);
    const Sprite reward = step.ForeshadowedReward();
    _reward->SetActive(reward && !isDone);
    _rewardPicture->SetSprite(reward);
}

void CalendarMissionProgressBar::Setup(const std::string& mission,
                                       const std::vector<CalendarMissionStepData>& steps,
                                       std::int32_t activeStep) {
    _calendar->SetText(mission);
    const auto count = std::ssize(steps);
    for (std::int32_t i = 0; i < count; ++i) {
        auto& step = Instantiate(_stepTemplate, *_steps);
        const float width = 1.0f / static_cast<float>(count), left = width * static_cast<float>(i);
        step.Object().Area()->SetAnchors({left, 0}, {left + width, 1});
        step.Show(steps[i], i < activeStep, i == activeStep);
    }
}

}  // namespace game
