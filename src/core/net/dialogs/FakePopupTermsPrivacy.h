#pragma once

#include "core/net/dialogs/FakePopup.h"

namespace engine {
class Button;
}  // namespace engine

namespace game {

/// Asks the player to accept the terms of service and the privacy policy; its text has `LegalLinks` to both.
/// There is no way around an answer.
class FakePopupTermsPrivacy : public FakePopup {
 public:
    /// Calls back when the player has accepted, and closes.
    void OpenFakePopup(Callback<> accept);

    void Created() override;

 private:
    void OnAcceptClicked();

    Ref<Button> _buttonAccept;
    BOOST_DESCRIBE_CLASS(FakePopupTermsPrivacy, (FakePopup), (), (), (_buttonAccept))

    Callback<> _accept;
};

}  // namespace game
