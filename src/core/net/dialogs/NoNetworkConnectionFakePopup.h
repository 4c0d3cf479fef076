#pragma once

#include "core/net/dialogs/FakePopup.h"

namespace engine {
class Button;
}

namespace game {

/// Tells the player that the device is offline. It waits for nothing: the game goes on behind it.
class NoNetworkConnectionFakePopup : public FakePopup {
 public:
    void Created() override;

 private:
    Ref<Button> _closeButton, _okButton;
    BOOST_DESCRIBE_CLASS(NoNetworkConnectionFakePopup, (FakePopup), (), (), (_closeButton, _okButton))
};

}  // namespace game
