#include "ui/effects/BaseEffect.h"

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(BaseEffect);

void BaseEffect::StartEffect(BaseEffectData data) {
    Object().SetPosition(data.StartPosition);
    _end = App::Clock().GameSeconds() + data.Duration;
    _onFinished = std::move(data.OnEffectFinished);
}

void BaseEffect::LateInFrame() {
    constexpr double Tolerance = 1e-6;  // sums of frames differ from a duration in their last digits
    if (App::Clock().GameSeconds() < _end - Tolerance) return;
    Object().Destroy();
    _onFinished(*this);
}

}  // namespace game
