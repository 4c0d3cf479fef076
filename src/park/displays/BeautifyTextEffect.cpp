#include "park/displays/BeautifyTextEffect.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "park/service/BeautifyService.h"
#include "ui/effects/EffectService.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(BeautifyTextEffect);

void BeautifyTextEffect::StartEffect(const BeautifyTextEffectData& data) {
    BaseEffect::StartEffect({data.StartPosition, data.Duration, data.OnEffectFinished});
    _text->SetText(data.Text);
    _image->SetActive(static_cast<bool>(data.IconSprite));
    _image->SetSprite(data.IconSprite);

    constexpr float Rise = 150;  // canvas units
    const double quarter = data.Duration / 4;
    Tween(*this).LocalMove(Object().LocalPosition() + Vector3(0, Rise), data.Duration).Calm();
    Object().SetLocalScale(0);
    Tween(*this).Scale(1, quarter).Wait(2 * quarter).Scale(0, quarter).Calm();
}

void ShowTextAbove(Vector3 place, std::string text, const Sprite& icon) {
    if (!GetService<BeautifyService>().IsOnScreen() || GetService<PopupService>().IsAnyPopupOpen()) return;
    const Camera& camera = GetService<InputService>().InputMode()->Camera();
    Vector2 above = camera.WorldToScreen(place + Vector3(0, 3)).xy();
    if (!IsOnScreen(above) && !IsOnScreen(camera.WorldToScreen(place).xy())) return;
    // All of it is seen, also once it has risen: the bar at the top has numbers of its own.
    constexpr float Side = 160, Top = 460;
    above = {std::clamp(above.x, Side, ScreenSize.x - Side), std::min(above.y, ScreenSize.y - Top)};
    auto& effects = GetService<EffectService>();
    effects.StartCanvasEffect<BeautifyTextEffect>(
        "BeautifyTextEffect",
        {.Text = std::move(text), .StartPosition = effects.OnCanvas(above), .IconSprite = icon});
}

}  // namespace game
