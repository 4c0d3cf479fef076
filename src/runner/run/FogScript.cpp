#include "runner/run/FogScript.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/ui/Group.h"
#include "runner/run/PlayerController.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(FogScript);

namespace {

constexpr float Below = 5;  // from where it rises

float Smooth(float share) {
    share = std::clamp(share, 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

}  // namespace

void FogScript::Created() {
    _mainPlace = _fogMain->LocalPosition();
    _leftPlace = _fogLeft->LocalPosition();
    _rightPlace = _fogRight->LocalPosition();
    SetFog(false, false);
}

void FogScript::SetFog(bool show, bool sidesOnly) {
    _isShown = show;
    _isSidesOnly = sidesOnly;
    _risen = 0;
    _fogMain->SetActive(show && !sidesOnly);
    _fogLeft->SetActive(show && sidesOnly);
    _fogRight->SetActive(show && sidesOnly);
    if (show) GetService<SoundService>().PlaySound("Effects", "Run_Fog");
}

void FogScript::EveryFrame() {
    const Vector3 place = Position();
    Object().SetPosition({place.x, place.y, _target->Position().z});
    if (!_isShown || _risen >= 1) return;
    _risen += (1 - _risen) * std::min(App::Clock().Delta(), 1.0f);
    if (_risen > 0.995f) _risen = 1;
    Place(*_fogMain, _mainPlace);
    Place(*_fogLeft, _leftPlace);
    Place(*_fogRight, _rightPlace);
}

void FogScript::Place(SceneObject& fog, Vector3 height) const {
    fog.SetLocalPosition(height - Vector3{0, Below * (1 - _risen), 0});
    fog.Need<Group>().SetAlpha(_risen);
}

float FogScript::Clear(float ahead, bool isBesideWay) const {
    return 1 - Risen(isBesideWay) * Smooth((ahead - _sight + 4) / 8);
}

}  // namespace game
