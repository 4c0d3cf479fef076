#include "engine/ui/Slider.h"

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"

namespace engine {

REGISTER(Slider);

void Slider::SetValue(float value) {
    value = std::clamp(value, _min, std::max(_min, _max));  // first: the nearest whole one may lie outside
    if (_wholeNumbers) value = std::round(value);
    if (value == _value) return;
    _value = value;
    ShowValue();
    OnValueChanged.Raise(_value);
}

void Slider::ShowValue() {
    if (_fill) {
        _fill->SetActive(Share() > 0);
        _fill->SetAnchors({0, 0}, {Share(), 1});
    }
    if (_handle) _handle->SetAnchors({Share(), 0.5f}, {Share(), 0.5f});
}

bool Slider::Covers(Vector3 point) const {
    return _interactable && Object().Area() && Object().Area()->Contains(point);
}

bool Slider::TakesDrag(Vector2 direction) const {
    return _interactable && std::abs(direction.x) > std::abs(direction.y);
}

void Slider::Follow(const Touch& touch) {
    Area* area = Object().Area();
    if (!_interactable || !area) return;
    Rect bounds = area->Bounds();
    float share = (Object().ToLocal(touch.World).x - bounds.x) / std::max(bounds.width, 1.0f);
    SetValue(Lerp(_min, _max, share));
}

}  // namespace engine
