#include "core/net/dialogs/FakePopupTermsPrivacy.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"

namespace game {

REGISTER(FakePopupTermsPrivacy);

void FakePopupTermsPrivacy::OpenFakePopup(Callback<> accept) { _accept = accept; }

void FakePopupTermsPrivacy::Created() {
    _buttonAccept->OnClicked.Add(this, &FakePopupTermsPrivacy::OnAcceptClicked);
}

void FakePopupTermsPrivacy::OnAcceptClicked() {
    Close();
    _accept();
}

}  // namespace game
