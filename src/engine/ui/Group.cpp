#include "engine/ui/Group.h"

#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER(Group);

void Group::SetAlpha(float alpha) {
    if (alpha == _alpha) return;
    _alpha = alpha;
    if (TakesPart()) Object().World()->Changed();
}

void Group::ShapeDrawing(Drawing& drawing) const { drawing.Current.Alpha *= _alpha; }

void Group::ShapeTouch(TouchReach& reach, Vector3) const {
    reach.Open = reach.Open && _blocksPointer && _alpha > 0;
    reach.Interactable = reach.Interactable && _interactable;
}

}  // namespace engine
