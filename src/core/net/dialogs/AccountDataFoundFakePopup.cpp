#include "core/net/dialogs/AccountDataFoundFakePopup.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"

namespace game {

REGISTER(AccountDataFoundFakePopup);

void AccountDataFoundFakePopup::OpenFakePopup(Callback<> load, Callback<> create) {
    _load = load;
    _create = create;
}

void AccountDataFoundFakePopup::Created() {
    _yesBtn->OnClicked.Add(this, &AccountDataFoundFakePopup::OnYesClicked);
    _noBtn->OnClicked.Add(this, &AccountDataFoundFakePopup::OnNoClicked);
}

void AccountDataFoundFakePopup::OnYesClicked() {
    Close();
    _load();
}

void AccountDataFoundFakePopup::OnNoClicked() {
    Close();
    _create();
}

}  // namespace game
