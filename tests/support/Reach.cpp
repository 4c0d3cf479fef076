#include "support/Reach.h"

#include <stdexcept>

#include "engine/app/App.h"
#include "engine/base/Rect.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Stage.h"
#include "engine/input/Picking.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Touches.h"

using namespace engine;

namespace {

bool IsWithin(const SceneObject& inner, const SceneObject& outer) {
    const SceneObject* object = &inner;
    while (object && object != &outer) object = object->Parent();
    return object != nullptr;
}

/// Interface lies over the world, except for canvases in the world, which leave a touch to the things there.
SceneObject* TouchedAt(Vector2 place, bool inWorld) {
    for (auto& hit : App::Interface().HitsAt(place)) {
        if (!inWorld || !hit.Canvas->InWorld()) return hit.Object;
    }
    return nullptr;
}

/// A label belongs to its button, whichever part of that the finger meets.
bool AnswersFor(const SceneObject& touched, const SceneObject& thing) {
    const SceneObject* object = &touched;
    while (object && !object->Get<IPressable>()) object = object->Parent();
    return object && IsWithin(thing, *object);
}

}  // namespace

std::string PathOf(const SceneObject& object) {
    const SceneObject* parent = object.Parent();
    return parent && parent->Parent() ? PathOf(*parent) + "/" + object.Name() : object.Name();
}

void MustBeInReach(const SceneObject& thing, Vector2 place) {
    const bool inWorld = !thing.GetInParents<Canvas>();
    const SceneObject* touched = TouchedAt(place, inWorld);
    if (!touched && inWorld) touched = App::Picking().Top(place, *App::Stage().CameraOf(thing));
    if (touched && (IsWithin(*touched, thing) || AnswersFor(*touched, thing))) return;
    throw std::runtime_error("A finger on " + PathOf(thing) + " meets " +
                             (touched ? PathOf(*touched) : "nothing"));
}
