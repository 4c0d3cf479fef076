#include "runner/run/RunCamera.h"

#include <algorithm>
#include <cmath>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "runner/run/PlayerController.h"

namespace game {

REGISTER(RunCamera);

void RunCamera::Created() {
    _horizon = _camera->Perspective().Horizon;
    _target->PlayerHealthUpdated.Add(this, [this] { _trembles = 0.25f; });
}

void RunCamera::ManualUpdate() {
    const Vector3 place = _camera->Position();
    _camera->Object().SetPosition({place.x, place.y, _target->Position().z});
    if (_trembles <= 0) return;
    _trembles = std::max(0.0f, _trembles - App::Clock().Delta());
    Perspective eye = _camera->Perspective();
    eye.Horizon = _horizon + Vector2{std::sin(_trembles * 70), std::cos(_trembles * 53)} * (_trembles * 60);
    _camera->SetPerspective(eye);
}

}  // namespace game
