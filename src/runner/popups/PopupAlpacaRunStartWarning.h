#pragma once

#include "ui/popup/Popup.h"

namespace game {

/// Asks before a run that may not be over when the race is: it would bring nothing.
class PopupAlpacaRunStartWarning : public Popup<> {
 public:
    Signal<> OnConfirm;

 private:
    void Fill() override;
    void Confirm();

    Ref<Button> _confirmButton, _cancelButton;
    BOOST_DESCRIBE_CLASS(PopupAlpacaRunStartWarning, (BasePopup), (), (), (_confirmButton, _cancelButton))
};

}  // namespace game
