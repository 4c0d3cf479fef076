#include "runner/run/RunGate.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "animals/dressing/AnimalModel.h"
#include "animals/dressing/CustomizationService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Stage.h"
#include "engine/scene/Instantiate.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"

namespace game {

REGISTER(RunGate);
REGISTER(FinishLine);

namespace {

constexpr float HalfWidth = 4.9f;
constexpr float TearSeconds = 0.4f;

}  // namespace

void RunGate::LateInFrame() {
    const Camera* camera = App::Stage().CameraOf(Object());
    if (!camera) return;
    for (auto& hanging : _hanging) {
        const auto post = [&](float aside) {  // at its height: the nearer post is also seen taller
            return camera->WorldToScreen({Position().x + aside, hanging->Position().y, Position().z}).xy();
        };
        const Vector2 across = post(HalfWidth) - post(-HalfWidth);
        hanging->SetLocalRotation(std::atan2(across.y, across.x) * 180 / std::numbers::pi_v<float>);
    }
}

void FinishLine::Created() {
    constexpr float FriendSize = 3;
    const std::string& runner = AlpacaRunHelper::Instance->Conditions().Animal->Identifier();
    auto place = _friends.begin();
    for (auto& animal : GetService<CustomizationService>().Animals()) {
        if (animal->Name() == runner || place == _friends.end()) continue;
        auto& model = Instantiate(animal->Model, **place++);
        model.Object().SetLocalScale(FriendSize);
        model.SetHeading(model.Position().x > Position().x ? 20 : 160);
    }
}

void FinishLine::EveryFrame() {
    const AlpacaRunHelper& run = *AlpacaRunHelper::Instance;
    const bool isReached = run.SinceEnd() > 0 && run.HowItEnded() == RunEnd::Finished;
    if (isReached && _torn < 1) {
        _torn = std::min(1.0f, _torn + App::Clock().Delta() / TearSeconds);
        _ribbonLeft->SetLocalRotation(-70 * _torn);
        _ribbonRight->SetLocalRotation(70 * _torn);
        for (auto& half : {_ribbonLeft, _ribbonRight}) half->Need<SpriteRenderer>().SetAlpha(1 - _torn);
    }
    const auto time = static_cast<float>(App::Clock().GameSeconds());
    for (auto& each : _friends) {
        const Vector3 place = each->LocalPosition();
        each->SetLocalPosition({place.x, 0.7f * std::abs(std::sin(time * 6 + place.x)), place.z});
    }
}

}  // namespace game
