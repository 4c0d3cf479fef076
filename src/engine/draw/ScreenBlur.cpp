#include "engine/draw/ScreenBlur.h"

#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER(ScreenBlur);

void ScreenBlur::SetWeight(float weight) {
    if (weight == _weight) return;
    _weight = weight;
    if (TakesPart()) Object().World()->Changed();
}

void ScreenBlur::ShapeDrawing(Drawing& drawing) const { drawing.BlurBehind(_weight); }

}  // namespace engine
