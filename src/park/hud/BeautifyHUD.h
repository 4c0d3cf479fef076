#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace game {

/// What lies on the screen around the park.
class BeautifyHUD : public Component {
 public:
    /// Leads to the merge board. What the board gets flies there.
    Button& ButtonMerge() const { return *_buttonMerge; }

    void Created() override;

 private:
    Ref<Button> _buttonMerge;
    BOOST_DESCRIBE_CLASS(BeautifyHUD, (Component), (), (), (_buttonMerge))
};

}  // namespace game
