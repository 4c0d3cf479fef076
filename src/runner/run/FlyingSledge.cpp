#include "runner/run/FlyingSledge.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Register.h"
#include "engine/motion/Ease.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"

namespace game {

REGISTER(FlyingSledge);
REGISTER(FallingParcel);

namespace {

float RunnerAt() { return AlpacaRunHelper::Instance->Player().Position().z; }

}  // namespace

void FlyingSledge::Started() {
    _from = Position();
    EveryFrame();
}

void FlyingSledge::EveryFrame() {
    constexpr float Arrival = 9, FromAbove = 12;  // it comes down from the sky, and goes back there
    constexpr float Aside = 2.6f, Curve = 0.2f;
    const float gone = RunnerAt() + Ahead - _from.z;
    const float away = std::clamp(std::max(-gone, gone - _way) / Arrival, 0.0f, 1.0f);
    Object().SetPosition(_from +
                         Vector3{Aside * std::sin(Curve * gone), Height + FromAbove * away * away, gone});
    Object().SetLocalRotation(6 * std::cos(Curve * gone));
    Object().SetLocalScale(1 - away);
}

void FallingParcel::EveryFrame() {
    if (_lies) return;
    constexpr float Fall = 7;  // the runner's way until it lies
    const float share = std::clamp((RunnerAt() + FlyingSledge::Ahead - Position().z) / Fall, 0.0f, 1.0f);
    const float height = FlyingSledge::Height * (1 - Eased(Ease::OutBounce, share));
    const Vector3 place = Object().LocalPosition();
    Object().SetLocalPosition({place.x, height, place.z});
    Object().SetLocalScale(std::min(1.0f, 5 * share));
    _shadow->SetLocalPosition({0, -height, 0});
    _lies = share >= 1;
}

}  // namespace game
