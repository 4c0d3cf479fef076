#include "tools/funnel/FunnelNavigation.h"

#include <algorithm>

#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Touches.h"

namespace game {

REGISTER(FunnelNavigation);

namespace {

bool IsOverList() {
    const auto hits = App::Interface().HitsAt(App::Pointer().Position());
    return !hits.empty() && hits[0].Object->GetInParents<IWheelTarget>();
}

}  // namespace

void FunnelNavigation::EveryFrame() {
    Pan();
    Zoom();
}

void FunnelNavigation::Pan() {
    const Vector2 mouse = App::Pointer().Position();
    const bool holds = App::Pointer().MiddleHeld();
    if (holds && _pans) {
        const Vector2 way = (mouse - _lastMousePosition) / Object().LocalScale().x;
        _dynamicCanvasObjects->SetLocalPosition(_dynamicCanvasObjects->LocalPosition() + Vector3(way));
    }
    _pans = holds;
    _lastMousePosition = mouse;
}

/// What lies under the mouse stays there. A list that does scrolls instead.
void FunnelNavigation::Zoom() {
    constexpr float Smallest = 0.1f;
    const float steps = App::Pointer().Wheel();
    if (steps == 0 || IsOverList()) return;
    const Vector3 mouse = Object().GetInParents<Canvas>()->FromScreen(*App::Stage().InterfaceCamera(),
                                                                      App::Pointer().Position());
    const Vector3 under = _dynamicCanvasObjects->ToLocal(mouse);
    Object().SetLocalScale(std::max(Object().LocalScale().x + steps * _zoomSensitivity, Smallest));
    _dynamicCanvasObjects->SetPosition(_dynamicCanvasObjects->Position() + mouse -
                                       _dynamicCanvasObjects->ToWorld(under));
}

}  // namespace game
