#include "ui/effects/EffectService.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Stage.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(EffectService);

Vector3 EffectService::OnCanvas(Vector2 screen) const {
    return _canvasParent->Get<Canvas>()->FromScreen(*App::Stage().InterfaceCamera(), screen);
}

void EffectService::EndWithView(BaseEffect& effect) {
    GetService<InputService>().OnInputModeChanged.Add(&effect, &BaseEffect::End);
    GetService<PopupService>().OnPopupOpened.Add(&effect, &BaseEffect::End);
    for (auto* popup : GetService<UIService>().Object().AllInChildren<BasePopup>()) {
        if (!popup->IsClosing()) popup->OnClose.Add(&effect, &BaseEffect::End);
    }
}

}  // namespace game
