#pragma once

#include "engine/base/Signal.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace engine {

/// A switch. It shows itself by two sprites, by an object that is there while it is on, or by both.
class Toggle : public Component, public virtual IPressable {
 public:
    Signal<bool> OnValueChanged;

    bool IsOn() const { return _isOn; }
    void SetOn(bool on);
    void SetInteractable(bool interactable) { _interactable = interactable; }

    void Created() override { ShowValue(); }
    bool Covers(Vector3 point) const override;
    void Press(const Touch&) override {}
    void Release(const Touch& touch, bool inside) override;

 private:
    void ShowValue();

    Optional<SceneObject> _mark;
    OrNone<Sprite> _onSprite, _offSprite;
    bool _isOn = false, _interactable = true;
    BOOST_DESCRIBE_CLASS(Toggle, (Component), (), (), (_mark, _onSprite, _offSprite, _isOn, _interactable))
};

/// Of the toggles below its object at most one is on, and a tap never switches that one off.
class ToggleGroup : public Component {
 private:
    friend class Toggle;
    BOOST_DESCRIBE_CLASS(ToggleGroup, (Component), (), (), ())
};

}  // namespace engine
