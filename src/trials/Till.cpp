#include "trials/Till.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"

namespace game {

REGISTER(Till);

void Till::Receive(int amount, Vector2 from, const std::string& effect, Sprite icon) {
    StartRoutine(Fly(amount, from, effect, icon));
}

Routine Till::Fly(int amount, Vector2 from, std::string effect, Sprite icon) {
    auto& effects = GetService<EffectService>();
    const Vector3 start = effects.OnCanvas(from), below{0, -1};
    for (int i = 0; i < amount; ++i) {
        const Vector3 target = _icon->Position();
        effects.StartCanvasEffect<FlyingSparkleEffect>(effect, {.StartPosition = start,
                                                                .TargetPosition = target,
                                                                .InControlPoint = start + below,
                                                                .OutControlPoint = target + below,
                                                                .Duration = 1.5,
                                                                .Sprite = icon,
                                                                .SpawnWait = true,
                                                                .OnEffectFinished = {this, &Till::Landed}});
        co_await Seconds(0.3 / amount);
    }
}

void Till::Landed() {
    GetService<EffectService>().StartCanvasEffect("Effect_GoldExplode_UI",
                                                  {.StartPosition = _icon->Position(), .Duration = 0.5});
    _number->SetText(std::to_string(++_amount));
    FinishTweens(_icon);
    Tween(_icon).PunchScale({0.3f, 0.3f}, 0.3);
}

}  // namespace game
