#include "ui/effects/FlyingSparkleEffect.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "ui/effects/EffectService.h"

namespace game {

REGISTER(FlyingSparkleEffect);

void FlyingSparkleEffect::StartEffect(const FlyingSparkleEffectData& data) {
    BaseEffect::StartEffect({data.StartPosition, data.Duration, data.OnEffectFinished});
    if (data.Sprite) _icon->SetSprite(data.Sprite);

    constexpr double Pop = 0.25, Hover = 0.25;
    double flight = data.Duration;
    Tween move(*this), size(_icon);
    _icon->Object().SetLocalScale(_startSize);
    if (data.SpawnWait) {
        auto anywhere = [](float range) { return App::Random().Between(-range, range); };
        Object().SetLocalPosition(Object().LocalPosition() +
                                  Vector3(anywhere(_spawnRange.x), anywhere(_spawnRange.y)));
        _icon->Object().SetLocalScale(_spawnSize);
        size.Scale(_spawnResizeSize, Pop, Ease::OutBack).Scale(_startSize, Pop, Ease::InOutSine).Wait(Hover);
        move.Wait(Pop + Pop + Hover);
        flight -= Pop + Pop + Hover;
    }
    move.MoveCurved(data.TargetPosition, data.InControlPoint, data.OutControlPoint, flight, Ease::InOutSine);
    if (data.Target) {
        auto follow = [this, target = data.Target, place = data.TargetPosition](float flown) {
            if (!target) return;
            const Vector3 moved = GetService<EffectService>().LandingAt(*target) - place;
            Object().SetPosition(Object().Position() + moved * flown);
        };
        move.And().Count(0.0f, 1.0f, flight, {this, follow}, Ease::InOutSine);
    }
    const double growing = data.SpawnWait ? flight * 2 / 3 : flight / 2;
    size.Scale(_midSize, growing).Scale(_endSize, flight - growing, Ease::InQuad);
}

}  // namespace game
