#include "engine/ui/Toggle.h"

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Image.h"

namespace engine {

REGISTER(Toggle);
REGISTER(ToggleGroup);

void Toggle::SetOn(bool on) {
    if (on == _isOn) return;
    _isOn = on;
    ShowValue();
    if (auto* group = Object().GetInParents<ToggleGroup>(); group && on) {
        for (Toggle* other : group->Object().AllInChildren<Toggle>(true)) {
            if (other != this) other->SetOn(false);
        }
    }
    OnValueChanged.Raise(on);
}

void Toggle::ShowValue() {
    if (_mark) _mark->SetActive(_isOn);
    auto* image = Get<Image>();
    const Sprite& sprite = _isOn ? _onSprite : _offSprite;
    if (image && sprite) image->SetSprite(sprite);
}

bool Toggle::Covers(Vector3 point) const { return Object().Area() && Object().Area()->Contains(point); }

void Toggle::Release(const Touch&, bool inside) {
    if (!inside || !_interactable) return;
    if (_isOn && Object().GetInParents<ToggleGroup>()) return;
    SetOn(!_isOn);
}

}  // namespace engine
