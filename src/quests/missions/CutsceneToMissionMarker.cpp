#include "quests/missions/CutsceneToMissionMarker.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Timeline.h"
#include "park/camera/NextBuildGuide.h"
#include "quests/missions/CalendarMissionService.h"

namespace game {

REGISTER(CutsceneToMissionMarker);

Routine CutsceneToMissionMarker::StartCutscene(CutsceneBindings) {
    if (SceneObject* marker = GetService<CalendarMissionService>().MarkerOfActiveStep())
        _cutsceneCameraPosition->SetPosition(marker->Position());
    co_await Seconds(_playableDirector->Play());
    GetService<NextBuildGuide>().Rest();
}

}  // namespace game
