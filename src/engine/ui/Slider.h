#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace engine {

class Area;

/// A value on a bar: to be set with the finger, or, when it isn't interactable, to show progress.
class Slider : public Component, public virtual IPressable, public virtual IDragTarget {
 public:
    Signal<float> OnValueChanged;

    float Value() const { return _value; }
    /// Stays within the slider's range.
    void SetValue(float value);
    /// Where the value lies between the ends, from 0 to 1.
    float Share() const { return _max > _min ? (_value - _min) / (_max - _min) : 0; }

    void Created() override { ShowValue(); }
    bool Covers(Vector3 point) const override;
    void Press(const Touch& touch) override { Follow(touch); }
    void Release(const Touch&, bool) override {}
    bool TakesDrag(Vector2 direction) const override;
    void StartDrag(const Touch& touch) override { Follow(touch); }
    void Drag(const Touch& touch) override { Follow(touch); }
    void EndDrag(const Touch&) override {}

 private:
    void Follow(const Touch& touch);
    void ShowValue();

    Optional<Area> _fill, _handle;  // within rectangles as wide as the way of the value
    float _value = 0, _min = 0, _max = 1;
    bool _wholeNumbers = false, _interactable = true;
    BOOST_DESCRIBE_CLASS(Slider, (Component), (), (),
                         (_fill, _handle, _value, _min, _max, _wholeNumbers, _interactable))
};

}  // namespace engine
