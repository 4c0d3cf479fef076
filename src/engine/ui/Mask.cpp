#include "engine/ui/Mask.h"

#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Area.h"

namespace engine {

REGISTER(Mask);

void Mask::ShapeDrawing(Drawing& drawing) const {
    if (Area* area = Object().Area()) drawing.ClipTo(Object(), area->Bounds());
}

void Mask::ShapeTouch(TouchReach& reach, Vector3 point) const {
    Area* area = Object().Area();
    reach.Open = reach.Open && (!area || area->Contains(point));
}

}  // namespace engine
