#include "park/camera/NextBuildGuide.h"

#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/input/Pointer.h"
#include "merge/objects/IPlayersTasks.h"
#include "park/camera/BeautifyCamera.h"
#include "park/displays/StageMarkers.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "ui/popup/PopupGate.h"

namespace game {

REGISTER(NextBuildGuide);

void NextBuildGuide::AllRegistered() {
    auto& park = GetService<BeautifyService>();
    park.OnBiomeObjectsLoaded.Add(this, &NextBuildGuide::Begin);
    park.OnBeautifyingEnded.Add(this, &NextBuildGuide::Begin);
    GameManager::Instance->OnChangeGameState.Add(this, &NextBuildGuide::Begin);
}

void NextBuildGuide::EveryFrame() {
    if (!_waits) return;
    const double now = App::Clock().GameSeconds();
    if (!IsPlayerFree()) _busyUntil = now;
    if (now - _busyUntil < _restSeconds) {
        _waits = !App::Pointer().Pressed();
        return;
    }
    _waits = false;
    auto& park = GetService<BeautifyService>();
    auto* next = park.FindNextStage();
    if (next && !GetService<StageMarkers>().IsInReach(next->BeautifyObject().BeautifyObjectData()->Name()))
        park.MoveToNextBeautifyObject(false, false);
}

bool NextBuildGuide::IsPlayerFree() const {
    return GetService<BeautifyService>().IsOnScreen() && GetService<PopupGate>().IsPlayerFree() &&
           !GetService<ITutorial>().TutorialCurrentlyActive() && BeautifyCamera::Instance &&
           !BeautifyCamera::Instance->CameraMoving();
}

}  // namespace game
