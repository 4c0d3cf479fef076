#pragma once

#include "core/Engine.h"
#include "engine/ui/Button.h"

namespace game {

/// Spins once at a tap. Held for a while, it spins again and again, and the next tap stops that.
class AutoSpinableButton : public Button {
 public:
    /// Whether it was held.
    Signal<bool> OnSpinClicked;

    void SetAutoSpinPossible(bool possible) { _isAutoSpinPossible = possible; }

    void Press(const Touch& touch) override;
    void Release(const Touch& touch, bool inside) override;
    void Deactivated() override;
    void EveryFrame() override;

 private:
    float _minPressDuration = 2;  // seconds
    BOOST_DESCRIBE_CLASS(AutoSpinableButton, (Button), (), (), (_minPressDuration))

    bool _isAutoSpinPossible = true, _isPressed = false;
    float _pressedFor = 0;
};

}  // namespace game
