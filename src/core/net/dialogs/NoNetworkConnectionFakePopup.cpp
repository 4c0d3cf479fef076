#include "core/net/dialogs/NoNetworkConnectionFakePopup.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"

namespace game {

REGISTER(NoNetworkConnectionFakePopup);

void NoNetworkConnectionFakePopup::Created() {
    for (auto& button : {_closeButton, _okButton}) button->OnClicked.Add(this, &FakePopup::Close);
}

}  // namespace game
