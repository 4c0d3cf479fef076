#pragma once

#include "core/net/dialogs/FakePopup.h"

namespace engine {
class Button;
}

namespace game {

/// Asks a player whose device the server knows already whether to go on with that account or to begin a new
/// one. There is no way around an answer.
class AccountDataFoundFakePopup : public FakePopup {
 public:
    /// Calls one of the two when the player has chosen, and closes.
    void OpenFakePopup(Callback<> load, Callback<> create);

    void Created() override;

 private:
    void OnYesClicked();
    void OnNoClicked();

    Ref<Button> _yesBtn, _noBtn;
    BOOST_DESCRIBE_CLASS(AccountDataFoundFakePopup, (FakePopup), (), (), (_yesBtn, _noBtn))

    Callback<> _load, _create;
};

}  // namespace game
