#include "park/visitors/VisitorObject.h"

#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/draw/SpriteRenderer.h"

namespace game {

REGISTER(VisitorObject);

void VisitorObject::Setup(const Visitor&) {
    if (_looks.empty()) return;
    Object().GetInChildren<SpriteRenderer>()->SetSprite(_looks[App::Random().Index(_looks.size())]);
}

}  // namespace game
