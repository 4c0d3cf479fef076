#include "engine/draw/Surround.h"

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"

namespace engine {

REGISTER(Surround);

void Surround::Activated() { App::Stage().SetSurround(_sprite); }
void Surround::Deactivated() { App::Stage().SetSurround({}); }

}  // namespace engine
