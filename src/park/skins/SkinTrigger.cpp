#include "park/skins/SkinTrigger.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "park/hud/BeautifyHUD.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "park/skins/SkinPreviewTriggerBar.h"
#include "ui/display/DisplayService.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(SkinTrigger);

namespace {

constexpr float PressSeconds = 1, BarSeconds = 0.2f;  // until it opens, and until the bar is seen
constexpr float MaxDragDistance = 100;                // canvas units

}  // namespace

float SkinTrigger::FillPercentage() const {
    return std::clamp((_heldSeconds - BarSeconds) / (PressSeconds - BarSeconds), 0.0f, 1.0f);
}

/// Between the seasons some things have nothing to choose from.
void SkinTrigger::StartDrag() {
    if (GetService<BeautifyService>().Beautifying()) return;
    if (Object().GetInParents<BeautifyObjectSkin>()->HasChoice()) _hold = StartRoutine(Hold());
}

Routine SkinTrigger::Hold() {
    Ref<SkinPreviewTriggerBar> bar;
    Finally removeBar = [&] {
        if (bar) bar->Remove();
    };
    auto& input = GetService<InputService>();
    const Vector2 start = input.MousePosition();
    for (_heldSeconds = 0; _heldSeconds < PressSeconds; _heldSeconds += App::Clock().Delta()) {
        if (input.Zooming() || (input.MousePosition() - start).Length() > MaxDragDistance) co_return;
        if (!bar && _heldSeconds > BarSeconds)
            bar = GetService<DisplayService>().InitDisplay<SkinPreviewTriggerBar>(
                GetService<UIService>().Hud<BeautifyHUD>().Object(),
                {.DisplayTarget = Object(), .GoesWithTarget = true}, {*this});
        co_await NextFrame();
    }
    Open();
}

void SkinTrigger::Open() {
    if (GetService<PopupService>().IsAnyPopupOpen()) return;
    GetService<BeautifyService>().OnBeautifySkinClicked.Raise(*Object().GetInParents<BeautifyObject>());
}

}  // namespace game
