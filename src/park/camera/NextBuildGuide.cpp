#include "park/camera/NextBuildGuide.h"

#include "core/GameManager.h"
#include "core/ITutorial.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/input/Pointer.h"
#include "park/camera/BeautifyCamera.h"
#include "park/displays/StageMarkers.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(NextBuildGuide);

void NextBuildGuide::AllRegistered() {
    auto& park = GetService<BeautifyService>();
    park.OnBiomeObjectsLoaded.Add(this, &NextBuildGuide::Begin);
    park.OnBeautifyingEnded.Add(this, &NextBuildGuide::Begin);
    GameManager::Instance->OnChangeGameState.Add(this, &NextBuildGuide::Begin);
}

void NextBuildGuide::Begin() {
    _waits = true;
    _busyUntil = App::Clock().GameSeconds();
}

void NextBuildGuide::EveryFrame() {
    if (!_waits) return;
    if (LooksAround()) {
        _waits = false;
        return;
    }
    constexpr double RestSeconds = 1;  // so long nothing else may have happened
    const double now = App::Clock().GameSeconds();
    if (!IsPlayerFree()) _busyUntil = now;
    if (now - _busyUntil < RestSeconds) return;
    _waits = false;
    auto& park = GetService<BeautifyService>();
    auto* next = park.FindNextStage();
    if (next && !GetService<StageMarkers>().IsInReach(next->BeautifyObject().BeautifyObjectData()->Name()))
        park.MoveToNextBeautifyObject(false, false);
}

/// A finger that closes a popup, such as that of a new level, is not meant for the park.
bool NextBuildGuide::LooksAround() const {
    return App::Pointer().Pressed() && GetService<BeautifyService>().IsOnScreen() &&
           !GetService<PopupService>().IsAnyPopupOpen();
}

bool NextBuildGuide::IsPlayerFree() const {
    return GetService<BeautifyService>().IsOnScreen() && GetService<PopupGate>().IsPlayerFree() &&
           !GetService<ITutorial>().TutorialCurrentlyActive() && BeautifyCamera::Instance &&
           !BeautifyCamera::Instance->CameraMoving();
}

}  // namespace game
