#include "quests/missions/CalendarMissionTaskEntry.h"

#include "engine/describe/Register.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "quests/missions/CalendarMissionData.h"

namespace game {

REGISTER(CalendarMissionTaskEntry);

void CalendarMissionTaskEntry::Setup(const CalendarMissionStepTask& task, const std::string& description,
                                     const Sprite& picture) {
    _taskDescriptionText->SetText(description);
    _taskPicture->SetSprite(picture);
    _taskPicture->SetActive(bool(picture));
    _taskFulfilledArrow->SetActive(task.TaskFulfilled());
}

}  // namespace game
