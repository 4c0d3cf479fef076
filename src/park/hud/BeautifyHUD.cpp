#include "park/hud/BeautifyHUD.h"

#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Button.h"
#include "park/camera/BeautifyCamera.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(BeautifyHUD);

void BeautifyHUD::Created() { _buttonMerge->OnClicked.Add(this, &BeautifyHUD::GoMerging); }

void BeautifyHUD::GoMerging() {
    auto& camera = BeautifyCamera::Instance;
    const bool isBusy = GetService<BeautifyService>().Beautifying() || (camera && camera->CameraMoving());
    if (!isBusy && !_flip.Running()) _flip = StartRoutine(Flip());
}

/// It turns round once, with its back to the player in between: the other half is the clip of the button that
/// leads back.
Routine BeautifyHUD::Flip() {
    co_await Seconds(_buttonMerge->Need<Animation>().Play("ButtonStartFlip"));
    GameManager::Instance->StartGameState(GameState::MergeGrid);
}

}  // namespace game
