#include "events/spin/slots/AutoSpinableButton.h"

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(AutoSpinableButton);

void AutoSpinableButton::Press(const Touch& touch) {
    Button::Press(touch);
    _isPressed = Interactable();
    _pressedFor = 0;
}

/// A held one has done its part already.
void AutoSpinableButton::Release(const Touch& touch, bool inside) {
    const bool isTap = std::exchange(_isPressed, false) && inside;
    Button::Release(touch, isTap);
    if (isTap) OnSpinClicked.Raise(false);
}

void AutoSpinableButton::Deactivated() {
    Button::Deactivated();
    _isPressed = false;
}

void AutoSpinableButton::EveryFrame() {
    if (!_isPressed || !_isAutoSpinPossible) return;
    _pressedFor += App::Clock().Delta();
    if (_pressedFor < _minPressDuration) return;
    _isPressed = false;
    OnSpinClicked.Raise(true);
}

}  // namespace game
