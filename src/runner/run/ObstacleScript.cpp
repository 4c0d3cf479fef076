#include "runner/run/ObstacleScript.h"

#include <algorithm>
#include <cmath>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Group.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"

namespace game {

REGISTER(ObstacleScript);

namespace {

constexpr float Farthest = 4;  // to either side
constexpr float TurnSeconds = 1;
constexpr float HopHeight = 0.3f;  // as it turns
constexpr float Roll = 65;         // degrees for each unit

}  // namespace

void ObstacleScript::SetOff(double moment) {
    _since = moment + _delay;
    _middle = Object().Parent()->Position();
    _middle.x = AlpacaRunHelper::Instance->Position().x;
}

ObstacleScript::Crossing ObstacleScript::CrossingAt(double moment) const {
    const double crossing = 2 * Farthest / _obstacleSpeed, round = 2 * (crossing + TurnSeconds);
    double time = std::fmod(moment - _since, round);
    if (time < 0) time += round;
    const bool goesBack = time >= round / 2;
    if (goesBack) time -= round / 2;
    const float way = static_cast<float>(std::min(time / crossing, 1.0)) * 2 * Farthest - Farthest;
    const float turned = static_cast<float>(std::max(0.0, time - crossing)) / TurnSeconds;
    return {goesBack ? way : -way, goesBack, turned};
}

Vector2 ObstacleScript::PlaceAt(double moment) const {
    if (!_isMoving) return TriggerBox::PlaceAt(moment);
    return {_middle.x + CrossingAt(moment).Aside, _middle.z};
}

void ObstacleScript::RunnerEntered(PlayerController& runner, double moment) {
    if (!runner.ObstacleHit(moment)) return;
    _thrownFrom = Position();
    _thrownTo = _thrownFrom.x > runner.Position().x ? 1 : -1;
}

void ObstacleScript::RunnerLeft(PlayerController& runner) { runner.ObstacleLeft(); }

void ObstacleScript::EveryFrame() {
    if (_thrownTo != 0) return Fly();
    if (_isMoving) Cross();
}

void ObstacleScript::Cross() {
    const Crossing now = CrossingAt(AlpacaRunHelper::Instance->Moment());
    const float hop = HopHeight * std::max(0.0f, std::sin(now.Turned * 6.28f));
    Object().SetPosition(_middle + Vector3{now.Aside, hop, 0});
    if (_ball) return _ball->SetLocalRotation((Farthest - now.Aside) * Roll);
    // It turns round in the air, when nobody sees that it is flat.
    Need<SpriteRenderer>().SetFlip(now.GoesBack != (now.Turned > 0.25f), false);
}

void ObstacleScript::Fly() {
    const float time = _thrownFor += App::Clock().Delta();
    const float up = std::max(0.0f, 9 * time - 16 * time * time);
    Object().SetPosition(_thrownFrom + Vector3{_thrownTo * 9 * time, up, 10 * time});
    Object().SetLocalRotation(-_thrownTo * 420 * time);
    Need<Group>().SetAlpha(std::clamp(2.5f - 4 * time, 0.0f, 1.0f));
}

}  // namespace game
