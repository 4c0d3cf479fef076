#pragma once

#include "ui/Hud.h"

namespace engine {
class Button;
}

namespace game {

/// What lies on the screen around the merge board.
class MergeGridHUD : public Hud {
 public:
    /// Leads to the park. What the park gets flies there.
    Button& ButtonBeautify() const { return *_buttonBeautify; }

    void Created() override;

 private:
    Ref<Button> _buttonBeautify;
    BOOST_DESCRIBE_CLASS(MergeGridHUD, (Hud), (), (), (_buttonBeautify))
};

}  // namespace game
