#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Hides what lies below its object and outside its rectangle, from sight and from touches.
class Mask : public Component {
 public:
    void ShapeDrawing(Drawing& drawing) const override;
    void ShapeTouch(TouchReach& reach, Vector3 point) const override;

 private:
    BOOST_DESCRIBE_CLASS(Mask, (Component), (), (), ())
};

}  // namespace engine
