#include "engine/ui/Button.h"

#include "engine/describe/Register.h"
#include "engine/motion/Stance.h"
#include "engine/scene/Area.h"
#include "engine/ui/Image.h"

namespace engine {

REGISTER(Button);

namespace {

constexpr Vector2 SmallestTouch{120, 90};  // what a finger can hit
constexpr float Squash = 0.94f;
constexpr float Bounce = 0.05f;

}  // namespace

void Button::Created() {
    _image = Get<Image>();
    if (_image && !_normalSprite) _normalSprite = _image->Sprite();
    UpdateLook();
}

void Button::SetInteractable(bool interactable) {
    if (interactable == _interactable) return;
    _interactable = interactable;
    SetDown(false);
    UpdateLook();
}

void Button::SetPictures(const ButtonPictures& pictures) {
    _normalSprite = pictures.Normal;
    _pressedSprite = pictures.Pressed;
    UpdateLook();
}

bool Button::Covers(Vector3 point) const {
    Area* area = Object().Area();
    if (!area) return false;
    Rect bounds = area->Bounds();
    float widen = std::max(0.0f, SmallestTouch.x - bounds.width),
          heighten = std::max(0.0f, SmallestTouch.y - bounds.height);
    Rect reach{bounds.x - widen / 2, bounds.y - heighten / 2, bounds.width + widen, bounds.height + heighten};
    // It must not draw back from the finger that presses its edge.
    const float size = _down && !_pressedSprite ? Squash : 1;
    return reach.Contains(Object().ToLocal(point).xy() * size);
}

void Button::Press(const Touch&) { SetDown(_interactable && TakesPart()); }

void Button::Release(const Touch&, bool inside) {
    bool clicked = _down && inside;
    SetDown(false);
    if (!clicked) return;
    _bounce = Tween(Object()).PunchScale(Object().LocalScale() * Bounce, 0.25, 8, 0.5f);
    OnClicked.Raise();
}

void Button::SetDown(bool down) {
    if (down == _down) return;
    _down = down;
    if (down) _bounce.Finish();
    const float size = down ? Squash : 1;
    if (!_pressedSprite) Stance::Of(Object()).Swell(*this, {size, size, 1});
    UpdateLook();
}

void Button::UpdateLook() {
    Sink(_interactable ? _down && _pressedSprite : static_cast<bool>(_disabledSprite));
    if (!_image) return;
    const Sprite& other = !_interactable ? _disabledSprite : _down ? _pressedSprite : _normalSprite;
    // Where there is only one picture, its owner may have put another in its place.
    if (_pressedSprite || _disabledSprite) _image->SetSprite(other ? other : _normalSprite);
    _image->SetGrey(!_interactable && !_disabledSprite);
}

void Button::Sink(bool sunk) {
    if (sunk == _sunk) return;
    _sunk = sunk;
    for (std::size_t i = 0; i < Object().ChildCount(); ++i) {
        SceneObject& child = Object().Child(i);
        child.SetLocalPosition(child.LocalPosition() + Vector3(0, sunk ? -_sink : _sink));
    }
}

}  // namespace engine
