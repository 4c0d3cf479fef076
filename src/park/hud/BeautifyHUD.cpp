#include "park/hud/BeautifyHUD.h"

#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Button.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/PopupWorldMap.h"
#include "park/service/BeautifyService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(BeautifyHUD);

bool IsParkBusy() {
    auto& camera = BeautifyCamera::Instance;
    return GetService<BeautifyService>().Beautifying() || (camera && camera->CameraMoving());
}

void BeautifyHUD::Created() {
    _buttonMerge->OnClicked.Add(this, &BeautifyHUD::GoMerging);
    _buttonMap->OnClicked.Add(this, &BeautifyHUD::OpenMap);
}

void BeautifyHUD::OpenMap() {
    if (!IsParkBusy()) GetService<PopupService>().OpenPopup<PopupWorldMap>({}, PopupLayer::WorldMap);
}

void BeautifyHUD::GoMerging() {
    if (!IsParkBusy() && !_flip.Running()) _flip = StartRoutine(Flip());
}

/// It turns round once, with its back to the player in between: the other half is the clip of the button that
/// leads back.
Routine BeautifyHUD::Flip() {
    co_await Seconds(_buttonMerge->Need<Animation>().Play("ButtonStartFlip"));
    GameManager::Instance->StartGameState(GameState::MergeGrid);
}

}  // namespace game
