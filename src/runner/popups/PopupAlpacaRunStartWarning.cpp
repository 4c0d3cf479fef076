#include "runner/popups/PopupAlpacaRunStartWarning.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(PopupAlpacaRunStartWarning);

void PopupAlpacaRunStartWarning::Fill() {
    _confirmButton->OnClicked.Add(this, &PopupAlpacaRunStartWarning::Confirm);
    _cancelButton->OnClicked.Add(this, &PopupAlpacaRunStartWarning::Close);
}

void PopupAlpacaRunStartWarning::Confirm() {
    OnConfirm.Raise();
    Close();
}

}  // namespace game
