#include "engine/draw/ScreenBlur.h"

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"

namespace engine {

REGISTER(ScreenBlur);

void ScreenBlur::SetWeight(float weight) {
    _weight = weight;
    if (TakesPart()) Apply();
}

void ScreenBlur::Apply() {
    SceneObject* parent = Object().Parent();
    IFading* around = parent ? parent->GetInParents<IFading>() : nullptr;
    App::Stage().SetBlur(around ? _weight * around->Alpha() : _weight, _sharpFrom);
}

void ScreenBlur::Deactivated() { App::Stage().SetBlur(0, _sharpFrom); }

}  // namespace engine
