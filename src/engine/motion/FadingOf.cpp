#include "engine/motion/FadingOf.h"

#include "engine/draw/Visual.h"

namespace engine {

IFading* FadingOf(const SceneObject& object) {
    IFading* found = nullptr;
    for (IFading* fading : object.All<IFading>()) {
        if (!found || !dynamic_cast<Visual*>(fading)) found = fading;
    }
    return found;
}

}  // namespace engine
