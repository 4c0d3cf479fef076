#include "ui/effects/EffectService.h"

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Stage.h"

namespace game {

REGISTER(EffectService);

Vector3 EffectService::OnCanvas(Vector2 screen) const {
    return _canvasParent->Get<Canvas>()->FromScreen(*App::Stage().InterfaceCamera(), screen);
}

}  // namespace game
