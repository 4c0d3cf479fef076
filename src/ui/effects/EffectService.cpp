#include "ui/effects/EffectService.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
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

Vector3 EffectService::LandingAt(const SceneObject& target) const {
    constexpr float Margin = 75;  // from where an icon is seen whole
    Vector3 place = target.Position();
    place.x = std::clamp(place.x, OnCanvas({Margin, 0}).x, OnCanvas({ScreenSize.x - Margin, 0}).x);
    return place;
}

void EffectService::EndWithView(BaseEffect& effect) {
    GetService<InputService>().OnInputModeChanged.Add(&effect, &BaseEffect::End);
    GetService<PopupService>().OnPopupOpened.Add(&effect, &BaseEffect::End);
    for (auto* popup : GetService<UIService>().Object().AllInChildren<BasePopup>()) {
        if (!popup->IsClosing()) popup->OnClose.Add(&effect, &BaseEffect::End);
    }
}

}  // namespace game
