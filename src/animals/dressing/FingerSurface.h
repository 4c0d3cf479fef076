#pragma once

#include "core/Engine.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace game {

/// Tells how far a finger goes to the right, from where it went down on this part of the interface, in canvas
/// units.
class FingerSurface : public Component, public virtual IPressable, public virtual IDragTarget {
 public:
    Signal<> OnPressed;
    Signal<float> OnDragged, OnReleased;  // the latter only after a drag

    bool Covers(Vector3 point) const override;
    void Press(const Touch&) override { OnPressed.Raise(); }
    void Release(const Touch&, bool) override {}
    bool TakesDrag(Vector2) const override { return true; }
    void StartDrag(const Touch& touch) override { _start = touch.Screen.x; }
    void Drag(const Touch& touch) override { OnDragged.Raise(touch.Screen.x - _start); }
    void EndDrag(const Touch& touch) override { OnReleased.Raise(touch.Screen.x - _start); }

 private:
    BOOST_DESCRIBE_CLASS(FingerSurface, (Component), (), (), ())

    float _start = 0;
};

}  // namespace game
