#include "engine/draw/ScreenBlur.h"

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"

namespace engine {

REGISTER(ScreenBlur);

void ScreenBlur::SetWeight(float weight) {
    _weight = weight;
    if (TakesPart()) App::Stage().SetBlur(_weight, _sharpFrom);
}

void ScreenBlur::Activated() { App::Stage().SetBlur(_weight, _sharpFrom); }
void ScreenBlur::Deactivated() { App::Stage().SetBlur(0, _sharpFrom); }

}  // namespace engine
