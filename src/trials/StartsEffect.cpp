#include "trials/StartsEffect.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/ui/Button.h"
#include "park/displays/BeautifyTextEffect.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(StartsEffect);

void StartsEffect::Created() { Need<Button>().OnClicked.Add(this, &StartsEffect::Start); }

Vector3 StartsEffect::OnCanvas(const SceneObject& thing) const {
    return GetService<EffectService>().OnCanvas(App::Stage().PlaceOnScreen(thing).value() + Vector2{0, 60});
}

void StartsEffect::Start() {
    auto& effects = GetService<EffectService>();
    const Vector3 place = OnCanvas(*_at);
    if (_to) {
        const Vector3 target = OnCanvas(*_to), below{0, -1};
        effects.StartCanvasEffect<FlyingSparkleEffect>(_effect, {.StartPosition = place,
                                                                 .TargetPosition = target,
                                                                 .InControlPoint = place + below,
                                                                 .OutControlPoint = target + below,
                                                                 .Duration = 1.5,
                                                                 .Sprite = _icon,
                                                                 .SpawnWait = true});
    } else if (_icon) {
        effects.StartCanvasEffect<BeautifyTextEffect>(
            _effect, {.Text = _text, .StartPosition = place, .IconSprite = _icon});
    } else if (!_text.empty()) {
        effects.StartCanvasEffect<SimpleTextEffect>(_effect, {.Text = _text, .StartPosition = place});
    } else if (_inWorld) {
        effects.StartWorldEffect(_effect,
                                 {.StartPosition = _at->Position() + Vector3(0, 0.6f), .Duration = 1.5});
    } else {
        effects.StartCanvasEffect(_effect, {.StartPosition = place});
    }
}

}  // namespace game
