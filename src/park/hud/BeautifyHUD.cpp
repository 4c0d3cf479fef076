#include "park/hud/BeautifyHUD.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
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
    if (!IsParkBusy()) Leave(*_buttonMerge, GameState::MergeGrid);
}

}  // namespace game
