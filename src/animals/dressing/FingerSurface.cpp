#include "animals/dressing/FingerSurface.h"

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"

namespace game {

REGISTER(FingerSurface);

bool FingerSurface::Covers(Vector3 point) const {
    return Object().Area() && Object().Area()->Contains(point);
}

}  // namespace game
