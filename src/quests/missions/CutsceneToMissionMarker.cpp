#include "quests/missions/CutsceneToMissionMarker.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Timeline.h"
#include "quests/missions/CalendarMissionService.h"

namespace game {

REGISTER(CutsceneToMissionMarker);

void CutsceneToMissionMarker::StartCutscene() {
    if (SceneObject* marker = GetService<CalendarMissionService>().MarkerOfActiveStep())
        _cutsceneCameraPosition->SetPosition(marker->Position());
    StartRoutine(Play());
}

Routine CutsceneToMissionMarker::Play() {
    const double seconds = _playableDirector->Play();
    OnCutsceneStarted.Raise(*this);
    co_await Seconds(seconds);
    OnCutsceneEnded.Raise(*this);
}

}  // namespace game
