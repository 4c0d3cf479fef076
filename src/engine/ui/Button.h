#pragma once

#include "engine/base/Signal.h"
#include "engine/motion/Tween.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace engine {

class Image;

/// What a button looks like, also while it is pressed.
struct ButtonPictures {
    Sprite Normal, Pressed;
    BOOST_DESCRIBE_CLASS(ButtonPictures, (), (Normal, Pressed), (), ())
};

/// Something to tap. Where its picture, the image on its own object, has a pressed and a disabled form, what
/// lies on it sinks along with it; where it has none, the whole button gives way under the finger. A click
/// makes it bounce. Touches near a small button still count.
class Button : public Component, public virtual IPressable {
 public:
    Signal<> OnClicked;

    bool Interactable() const { return _interactable; }
    /// A button that can't be used turns grey.
    void SetInteractable(bool interactable);
    void SetPictures(const ButtonPictures& pictures);

    void Created() override;
    void Deactivated() override { SetDown(false); }
    bool Covers(Vector3 point) const override;
    void Press(const Touch& touch) override;
    void Release(const Touch& touch, bool inside) override;

 protected:
    /// Shows the state that it is in; called at every change.
    virtual void UpdateLook();

 private:
    void SetDown(bool down);
    void Sink(bool sunk);

    OrNone<Sprite> _pressedSprite, _disabledSprite;
    float _sink = 11;  // canvas units
    bool _interactable = true;
    // Not for content: what the copy of a disabled button must know to rise again.
    OrNone<Sprite> _normalSprite;
    bool _sunk = false;
    BOOST_DESCRIBE_CLASS(Button, (Component), (), (),
                         (_pressedSprite, _disabledSprite, _sink, _interactable, _normalSprite, _sunk))

    Ref<Image> _image;
    bool _down = false;
    Tween _bounce;
};

}  // namespace engine
