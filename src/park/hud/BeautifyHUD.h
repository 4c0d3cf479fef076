#pragma once

#include "ui/Hud.h"

namespace engine {
class Button;
}

namespace game {

/// What lies on the screen around the park.
class BeautifyHUD : public Hud {
 public:
    /// Leads to the merge board. What the board gets flies there.
    Button& ButtonMerge() const { return *_buttonMerge; }

    void Created() override;

 private:
    Ref<Button> _buttonMerge;
    BOOST_DESCRIBE_CLASS(BeautifyHUD, (Hud), (), (), (_buttonMerge))
};

}  // namespace game
