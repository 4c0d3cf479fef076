#pragma once

#include <string>

#include "core/net/dialogs/FakePopup.h"

namespace engine {
class Button;
class TextLinks;
}  // namespace engine

namespace game {

/// Asks the player to accept the terms of service and the privacy policy, and opens both in the browser.
/// There is no way around an answer.
class FakePopupTermsPrivacy : public FakePopup {
 public:
    /// Calls back when the player has accepted, and closes.
    void OpenFakePopup(Callback<> accept);

    void Created() override;

 private:
    void OnAcceptClicked();
    void OnLinkClicked(const std::string& id);

    Ref<Button> _buttonAccept;
    Ref<TextLinks> _textDesc;
    std::string _termsAddress, _privacyAddress;  // a link without an address does nothing
    BOOST_DESCRIBE_CLASS(FakePopupTermsPrivacy, (FakePopup), (), (),
                         (_buttonAccept, _textDesc, _termsAddress, _privacyAddress))

    Callback<> _accept;
};

}  // namespace game
