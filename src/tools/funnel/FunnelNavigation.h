#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Moves the funnel's plan with the middle mouse button, and makes it larger and smaller with the wheel,
/// about the mouse. It sits on the object whose scale that is; the plan lies below it.
class FunnelNavigation : public Component {
 public:
    void EveryFrame() override;

 private:
    void Pan();
    void Zoom();

    Ref<SceneObject> _dynamicCanvasObjects;  // the plan
    float _zoomSensitivity = 0.1f;           // scale for each step of the wheel
    BOOST_DESCRIBE_CLASS(FunnelNavigation, (Component), (), (), (_dynamicCanvasObjects, _zoomSensitivity))

    Vector2 _lastMousePosition;
    bool _pans = false;
};

}  // namespace game
